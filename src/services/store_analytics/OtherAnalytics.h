#pragma once
#include <algorithm>

#include "engine/platform/Preferences.h"
#include "engine/text/Unicode.h"
#include "services/store_analytics/AbstractAnalytics.h"

// Services that this edition does not use: they hear nothing.

namespace Corvane {

class UnusedAnalytics : public AbstractAnalytics {
 public:
  bool Ready() const override { return true; }
  void Initialize(const OnComplete& onComplete) override { onComplete(*this); }
  void LogEvent(const std::string&, std::optional<float>, const Params&) override {}
};

struct FirebaseAnalytics final : UnusedAnalytics {
  bool Ready() const override { return false; }
  std::string Name() const override { return "FirebaseAnalytics"; }
  /// In small letters, with "_" for blanks.
  static std::string Firebasify(const std::string& name) {
    std::string text = engine::ToLower(name);
    std::ranges::replace(text, ' ', '_');
    return text;
  }
};
struct AppsflyerAnalytics final : UnusedAnalytics {
  std::string Name() const override { return "AppsflyerAnalytics"; }
};
struct AdjustAnalytics final : UnusedAnalytics {
  std::string Name() const override { return "AdjustAnalytics"; }
  static bool DidSendFirstPurchaseEvent() { return engine::Preferences::Current().Has(kFirstPurchase); }
  static void SetDidSendFirstPurchaseEvent(bool /*sent*/) {
    engine::Preferences::Current().SetInt(kFirstPurchase, 1);
    engine::Preferences::Current().Flush();
  }
  static constexpr const char* kFirstPurchase = "__adjust_did_send_pu_event__";
};
struct TenjinAnalytics final : UnusedAnalytics {
  std::string Name() const override { return "TenjinAnalytics"; }
};
struct VrennAnalytics final : UnusedAnalytics {
  std::string Name() const override { return "VrennAnalytics"; }
};
struct DruvoAnalytics final : UnusedAnalytics {
  std::string Name() const override { return "DruvoAnalytics"; }
};
struct FacebookAnalytics final : UnusedAnalytics {
  std::string Name() const override { return "FacebookAnalytics"; }
  static bool IsFacebookable(const std::string& /*name*/) { return true; }
};

}  // namespace Corvane
