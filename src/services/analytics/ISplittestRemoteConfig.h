#pragma once
#include <cstdint>
#include <string_view>

/// Chooses the variants of split tests from afar.
class ISplittestRemoteConfig {
 public:
  virtual ~ISplittestRemoteConfig() = default;
  virtual bool Ready() const = 0;
  /// -1 when it has none for that test.
  virtual std::int32_t GetVariant(std::string_view splitTest) const = 0;
};

namespace Corvane {

/// What is fixed for this region.
class ChinaSplittestConfig : public ISplittestRemoteConfig {
 public:
  bool Ready() const override { return true; }
  std::int32_t GetVariant(std::string_view splitTest) const override {
    return splitTest == "StarterPrice" ? 3 : -1;
  }
};

}  // namespace Corvane
