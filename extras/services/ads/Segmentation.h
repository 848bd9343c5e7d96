#pragma once
#include <functional>
#include <string>

#include "engine/object/Event.h"
#include "engine/platform/HttpRequest.h"

namespace Ads {

/// Asks a service which unit of videos is the best for a device. What it said last holds until it answers.
class Segmentation : public engine::Object {
 public:
  std::string service;  // its address; empty: nobody is asked

  /// The service has another unit for this device.
  engine::Event<const std::string&> OnIdRedefined;

  /// `completeCallback` comes when the request is over, whatever came of it.
  void Init(std::function<void()> completeCallback, const std::string& appsflyerID,
            const std::string& defaultAdID, const std::string& appID);
  std::string GetUnitId() const;

 private:
  struct RequestToken {
    std::string ad_unit;
    bool exists = false;
  };
  static RequestToken Read(const std::string& json);
  std::string Address(const std::string& adId, const std::string& appId) const;
  void OnAnswered(const engine::HttpRequest::Answer& answer);
  void ChooseUnit(const RequestToken& unit);

  std::string rewardedAdUnitId_;
  std::function<void()> completeCallback_;
};

}  // namespace Ads
