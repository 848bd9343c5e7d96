#pragma once
#include <vector>

#include "services/persistence/server/ServerResponse.h"

namespace Corvane::Server {

/// What the server tells of a timed event, or of several: then the getters speak of one of them.
class EventGetCurrentResponse : public ServerResponse {
 public:
  using ServerResponse::ServerResponse;
  static EventGetCurrentResponse NetworkErrorResponse();
  /// From the file with the list, and the one with its checksum. A list that can't be read has no events;
  /// one with another checksum is an error.
  static EventGetCurrentResponse CreateChinaEventGetCurrentResponse(const std::string& body,
                                                                    std::string signature);

  const std::vector<nlohmann::json>& DataList() const { return dataList_; }
  void Choose(const nlohmann::json& event) { data_["r"] = event; }

  std::string Id() const { return GetString("r/id"); }
  std::string ClientEventId() const { return GetString("r/client_event_id"); }
  double StartTime() const { return GetDouble("r/start_time"); }
  double EndTime() const { return GetDouble("r/end_time"); }
  double JoinTime() const { return GetDouble("r/join_time"); }
  double CurrentTime() const { return GetDouble("r/current_time"); }
  double CashAcquired() const { return GetDouble("r/cash_acquired"); }
  bool Joined() const { return GetInt("r/joined") > 0; }
  bool Claimed() const { return GetInt("r/claimed") > 0; }
  nlohmann::json MilestoneList() const { return GetList("r/milestones"); }

 private:
  std::vector<nlohmann::json> dataList_;
};

class EventAdjustResponse : public EventGetCurrentResponse {
 public:
  using EventGetCurrentResponse::EventGetCurrentResponse;
};
class EventRedeemRewardResponse : public EventGetCurrentResponse {
 public:
  using EventGetCurrentResponse::EventGetCurrentResponse;
};

}  // namespace Corvane::Server
