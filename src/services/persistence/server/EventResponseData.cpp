#include "services/persistence/server/EventResponseData.h"

#include <algorithm>

#include "services/persistence/server/EventGetCurrentResponse.h"

namespace Corvane::Server {

EventResponseData::EventResponseData(const EventGetCurrentResponse& response)
    : ResponseData(static_cast<const ServerResponse&>(response)) {
  if (AnyError()) return;
  Id = response.Id();
  ClientEventId = response.ClientEventId();
  StartTime = response.StartTime();
  EndTime = response.EndTime();
  JoinTime = response.JoinTime();
  CurrentTime = response.CurrentTime();
  Joined = response.Joined();
  CashAcquired = response.CashAcquired();
  Claimed = response.Claimed();
  MilestoneList = response.MilestoneList();
  if (!IsSuccess) return;
  try {
    std::vector<::MilestoneConfig> ladder;
    for (const nlohmann::json& rung : MilestoneList) {
      if (rung.is_object()) ladder.emplace_back(rung);
    }
    MilestoneConfig = std::move(ladder);
  } catch (const std::exception&) {
    // The game's own ladder counts.
  }
}

EventRedeemRewardResponseData::EventRedeemRewardResponseData(const EventGetCurrentResponse& response)
    : EventResponseData(response) {
  if (!MilestoneConfig) return;
  std::copy_if(MilestoneConfig->begin(), MilestoneConfig->end(), std::back_inserter(RedeemableMilestones),
               [this](const ::MilestoneConfig& rung) { return rung.cashRequire <= CashAcquired; });
  MilesReached = static_cast<std::int32_t>(RedeemableMilestones.size());
}

}  // namespace Corvane::Server
