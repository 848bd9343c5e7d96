#pragma once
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
};
struct AppsflyerAnalytics final : UnusedAnalytics {
  std::string Name() const override { return "AppsflyerAnalytics"; }
};
struct AdjustAnalytics final : UnusedAnalytics {
  std::string Name() const override { return "AdjustAnalytics"; }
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
};

}  // namespace Corvane
