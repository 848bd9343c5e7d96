#pragma once
#include <string>
#include <string_view>
#include <vector>

#include "engine/content/Asset.h"
#include "engine/reflect/Value.h"

namespace Corvane {

/// Answers values by key.
class IKeyedValueProvider {
  DESCRIBED(IKeyedValueProvider)

 public:
  virtual ~IKeyedValueProvider() = default;
  virtual std::vector<std::string> Keys() const = 0;
  virtual engine::Value Get(std::string_view key) const = 0;
};

/// Chooses a value of some provider by its key.
struct KeyedValueSelector {
  DESCRIBED(KeyedValueSelector)

  engine::Ref<engine::Object> provider;
  std::string key;

  /// Null when the object is no provider.
  IKeyedValueProvider* Provider() const { return dynamic_cast<IKeyedValueProvider*>(provider.Get()); }
  /// Nothing without a provider.
  engine::Value Value() const;
  // These throw for a value of another type.
  std::string StringValue() const;
  double DoubleValue() const;
  std::int32_t IntValue() const;  // cut toward zero
  float FloatValue() const { return static_cast<float>(DoubleValue()); }
  bool BoolValue() const { return DoubleValue() > 0.2f; }
};

/// Numbers and texts by key, in a file.
class CommonKeyedValues : public engine::Asset, public IKeyedValueProvider {
  DESCRIBED(CommonKeyedValues, engine::Asset, IKeyedValueProvider)

 public:
  template <class T> struct Pair {
    std::string key;
    T value{};
  };
  struct DoubleValue : Pair<double> {
    DESCRIBED(DoubleValue)
  };
  struct StringValue : Pair<std::string> {
    DESCRIBED(StringValue)
  };
  struct IntValue : Pair<std::int32_t> {  // for other providers
    DESCRIBED(IntValue)
  };

  std::vector<DoubleValue> doubleValues;
  std::vector<StringValue> stringValues;

  std::vector<std::string> Keys() const override;
  /// Numbers before texts. Throws for an unknown key.
  engine::Value Get(std::string_view key) const override;
};

}  // namespace Corvane
