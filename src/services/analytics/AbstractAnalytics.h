#pragma once
#include <functional>
#include <optional>
#include <string>

#include "engine/object/Object.h"
#include "utility/core/OrderedMap.h"

namespace Corvane {

class Product;

/// Hears what the player allows.
class IGdprAware {
 public:
  virtual ~IGdprAware() = default;
  virtual void GrantGdpr() {}
  virtual void RevokeGdpr() {}
};

namespace Analytics {

using Params = OrderedMap<std::string, std::string>;  // of an event, in order; none is the same as nothing

enum class ProgressStatus : std::int32_t { None, Start, Fail, Complete };

/// Up to three names, from the whole to the part; the rest is empty.
class IProgress {
 public:
  virtual ~IProgress() = default;
  virtual std::string Progress01() const = 0;
  virtual std::string Progress02() const = 0;
  virtual std::string Progress03() const = 0;
};

}  // namespace Analytics

/// A service that studies how the game is played.
class AbstractAnalytics : public engine::Object, public IGdprAware {
 public:
  using Params = Analytics::Params;
  using OnComplete = std::function<void(AbstractAnalytics&)>;

  virtual bool Ready() const = 0;
  virtual std::string Name() const = 0;
  virtual void Initialize(const OnComplete& onComplete) = 0;
  virtual void LogEvent(const std::string& name, std::optional<float> value, const Params& data) = 0;
  virtual void LogProgress(Analytics::ProgressStatus /*status*/, const Analytics::IProgress& /*progress*/,
                           std::optional<std::int32_t> /*score*/) {}
  virtual void LogEarnCurrency(const std::string& currency, std::int32_t amount, const std::string& type,
                               const std::string& id);
  virtual void LogSpendCurrency(const std::string& currency, std::int32_t amount, const std::string& type,
                                const std::string& id);
  virtual void OnApplicationPause() {}
  virtual void OnApplicationResume() {}
  virtual void LogPurchased(const std::string& /*name*/, const Product& /*product*/,
                            const Params& /*extras*/) {}
};

}  // namespace Corvane
