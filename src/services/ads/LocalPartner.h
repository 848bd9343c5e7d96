#pragma once
#include <condition_variable>
#include <deque>
#include <map>
#include <mutex>
#include <thread>

#include "engine/content/Asset.h"
#include "services/ads/IPartner.h"
#include "services/ads/VideoCardData.h"

/// content/PartnerValues.yaml: what a publisher would have packed with the game, and keeps in his cloud.
class PartnerValues : public engine::Asset {
  DESCRIBED(PartnerValues, engine::Asset)

 public:
  std::map<std::string, std::string, std::less<>> packaged, cloud;
};

/// Plays the publisher without any network. His advertisements are cards about the world of the game, and
/// what he is told of the game stands in the EventsLog.
class LocalPartner final : public engine::Object, public IPartner {
 public:
  LocalPartner();
  ~LocalPartner() override;

  engine::Value Call(std::string_view method, const Arguments& arguments) override;
  void SetListener(Listener listener) override;
  void WaitForAnswers() override;

 private:
  /// One kind of card, the next of which takes a moment to come.
  struct Cards {
    std::int32_t flag;
    bool isReady = false, isOnItsWay = false;
  };
  struct Answer {
    std::int32_t flag, code;
  };

  void Load(Cards& cards);
  void Show(Cards& cards);
  void Tell(std::int32_t flag, std::int32_t code);
  void TellAll(const std::stop_token& end);
  static engine::Value FromCloud(const std::string& key, const engine::Value& otherwise);

  Cards videos_, interstitials_;

  std::mutex lock_;
  std::condition_variable_any changed_;
  std::deque<Answer> answers_;  // that of the front is just being told
  Listener listener_;
  std::jthread teller_;
};
