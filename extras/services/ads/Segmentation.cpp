#include "services/ads/Segmentation.h"

#include "app/world/Settings.h"
#include "app/world/Utils.h"
#include "engine/object/Log.h"
#include "engine/object/Static.h"
#include "engine/platform/Preferences.h"
#include "engine/text/Format.h"
#include "services/persistence/server/host/ReadJson.h"
#include "utility/runtime/Executor.h"

namespace Ads {

namespace {

constexpr const char* kStored = "config";

/// What the last good answer of this run has chosen, for everybody.
struct Chosen {
  std::string fixedID;
};
std::string& FixedID() { return engine::Static<Chosen>().fixedID; }

}  // namespace

/// Throws when it is none.
Segmentation::RequestToken Segmentation::Read(const std::string& json) {
  const nlohmann::json answer = Corvane::Server::ReadJson(json);
  return {answer.at("ad_unit").get<std::string>(), answer.at("exists").get<bool>()};
}

void Segmentation::Init(std::function<void()> completeCallback, const std::string& appsflyerID,
                        const std::string& defaultAdID, const std::string& appID) {
  completeCallback_ = std::move(completeCallback);
  rewardedAdUnitId_ = defaultAdID;
  const std::string stored = engine::Preferences::Current().GetText(kStored);
  try {
    if (!stored.empty()) rewardedAdUnitId_ = Read(stored).ad_unit;
  } catch (const std::exception& e) {
    engine::LogWarning(engine::Format("The stored unit of videos can't be read: {0}", e.what()));
  }
  if (service.empty()) return completeCallback_();
  const engine::HttpRequest::Question question{.url = Address(appsflyerID, appID), .timeout = 5};
  const auto request = std::make_shared<engine::HttpRequest>(question);
  Executor::Instance()->WaitUntil([request] { return request->IsDone(); },
                                  [self = engine::Ref(this), request] {
                                    if (self) self->OnAnswered(request->Result());
                                  });
}

std::string Segmentation::Address(const std::string& adId, const std::string& appId) const {
  using engine::EscapeForUrl;
  return engine::Format(
      "{0}/v2/device_funnel?device_name={1}&idfa={2}&bundle_id={3}&platform=Android&app_id={4}", service,
      EscapeForUrl(Corvane::Settings::DeviceModel()), EscapeForUrl(adId),
      EscapeForUrl(Utils::GetPackageName()), EscapeForUrl(appId));
}

void Segmentation::OnAnswered(const engine::HttpRequest::Answer& answer) {
  try {
    if (answer.error.empty() && answer.status < 400) {
      const RequestToken unit = Read(answer.body);
      engine::Preferences::Current().SetText(
          kStored, nlohmann::json{{"ad_unit", unit.ad_unit}, {"exists", unit.exists}}.dump());
      engine::Preferences::Current().Flush();
      ChooseUnit(unit);
    }
  } catch (const std::exception& e) {
    engine::LogWarning(engine::Format("The unit of videos can't be read: {0}", e.what()));
  }
  completeCallback_();
}

void Segmentation::ChooseUnit(const RequestToken& unit) {
  constexpr std::size_t kLength = 16;
  const bool isUnit = unit.ad_unit.size() == kLength;
  FixedID() = isUnit ? unit.ad_unit : rewardedAdUnitId_;
  if (isUnit && unit.exists) OnIdRedefined(unit.ad_unit);
}

std::string Segmentation::GetUnitId() const { return FixedID().empty() ? rewardedAdUnitId_ : FixedID(); }

}  // namespace Ads
