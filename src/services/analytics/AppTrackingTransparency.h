#pragma once
#include <functional>
#include <string>

#include "engine/reflect/Type.h"
#include "engine/scene/Component.h"

namespace Corvane {

/// Some devices want their owner to be asked before anybody follows him. This one does not.
class AppTrackingTransparency : public engine::Component {
  DESCRIBED(AppTrackingTransparency, engine::Component)

 public:
  enum class Status : std::int32_t { None = -1, NotDetermined, Restricted, Denied, Authorized };
  using Answer = std::function<void(Status)>;
  static constexpr const char* RequiredVersion = "14.0";

  static bool Requested();
  static void SetRequested();
  static constexpr bool VersionEnabled() { return false; }  // a device that asks says 14.0 at least
  static constexpr bool ShouldRequest() { return false; }
  static constexpr Status CurrentStatus() { return Status::None; }
  /// Notes that somebody wanted to know. Nobody answers here.
  static void Request(const Answer& callback);

  /// Where a device that asks tells its answer: the number of a Status.
  static void CreateInstance();
  void OnRequestTrackingAuthorization(const std::string& status);

  static double& Time();      // of the question
  static Answer& Callback();  // of who waits for the answer
};

}  // namespace Corvane
