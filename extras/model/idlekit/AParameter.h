#pragma once
#include <memory>
#include <string>
#include <vector>

#include "engine/base/Numbers.h"
#include "engine/reflect/Describe.h"
#include "model/values/IValue.h"

namespace ElbrinExtra::Idle {

/// A named number that may be made of others. A change tells all above it; they work their value out again
/// when somebody reads it.
class AParameter : public engine::Object, public DataArchitecture::IValueOf<double> {
  DESCRIBED(AParameter, engine::Object)

 public:
  std::string name;
  mutable bool dirty = false;  // to be worked out anew
  engine::Event<> OnValueChanged;

  std::int32_t ValueInt() const { return engine::ToInt(Value()); }  // cut, not rounded
  std::int64_t ValueLong() const { return engine::ToLong(Value()); }
  float ValueFloat() const { return static_cast<float>(Value()); }

  virtual void InvokeChange();
  virtual bool DependsOn(const AParameter&) const { return false; }
};

class Parameter : public AParameter {
  DESCRIBED(Parameter, AParameter)

 public:
  Parameter() = default;
  Parameter(double value) : value_(value) {}  // NOLINT: a number is one

  const double& Value() const override { return value_; }
  /// An equal value changes nothing.
  void SetValue(const double& value) override;

 private:
  double value_ = 0;
};

/// Made of others; 0 without any.
class AParameterCombiner : public AParameter {
  DESCRIBED(AParameterCombiner, AParameter)

 public:
  const std::vector<std::shared_ptr<AParameter>>& Childs() const { return childs_; }
  /// False for one that it has, and for one that would be made of itself.
  bool AddParam(const std::shared_ptr<AParameter>& p);
  bool RemoveParam(const std::shared_ptr<AParameter>& p);

  const double& Value() const override;
  void SetValue(const double&) override {}  // nobody sets it
  double CalculateValue() const;
  bool DependsOn(const AParameter& other) const override;

 protected:
  /// Of at least one value.
  virtual double Combine(const std::vector<double>& values) const = 0;

 private:
  std::vector<std::shared_ptr<AParameter>> childs_;
  mutable double calculated_ = 0;
};

enum class ParameterType : std::int32_t {
  Value = 0,  // a plain parameter
  Count = 10,
  Min = 50,
  Max = 51,
  Sum = 100,
  Average = 101,
  BoostSum = 102,  // factors add up what they have above 1
  Product = 200,
  AddOneProduct = 201,  // shares, such as 0.5, multiply as 1.5
};
DESCRIBED_ENUM(ParameterType, Value, Count, Min, Max, Sum, Average, BoostSum, Product, AddOneProduct)

namespace ParameterTypeExt {
/// Null for an unknown type.
std::shared_ptr<AParameter> CreateInstance(ParameterType type);
/// Of at least one value.
double Combine(ParameterType type, const std::vector<double>& values);
}  // namespace ParameterTypeExt

template <ParameterType kType> class ParameterCombiner : public AParameterCombiner {
  DESCRIBED_TEMPLATE(ParameterCombiner, AParameterCombiner) {}

 protected:
  double Combine(const std::vector<double>& values) const override {
    return ParameterTypeExt::Combine(kType, values);
  }
};
using CountParameterCombiner = ParameterCombiner<ParameterType::Count>;
using MinParameterCombiner = ParameterCombiner<ParameterType::Min>;
using MaxParameterCombiner = ParameterCombiner<ParameterType::Max>;
using SumParameterCombiner = ParameterCombiner<ParameterType::Sum>;
using AverageParameterCombiner = ParameterCombiner<ParameterType::Average>;
using BoostSumParameterCombine = ParameterCombiner<ParameterType::BoostSum>;
using ProductParameterCombiner = ParameterCombiner<ParameterType::Product>;
using AddOneProductParameterCombiner = ParameterCombiner<ParameterType::AddOneProduct>;

}  // namespace ElbrinExtra::Idle
