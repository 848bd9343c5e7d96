#pragma once
#include <vector>

#include "engine/text/Format.h"
#include "model/values/ScriptableValue.h"

namespace ElbrinExtra::DataArchitecture {

enum class CombinerType : std::int32_t {
  Sum = 0,
  Product = 10,
  SubOneSum = 100,      // factors, such as 1.2, add up what they have above 1
  AddOneProduct = 110,  // shares, such as 0.2, multiply as 1.2
};
DESCRIBED_ENUM(CombinerType, Sum, Product, SubOneSum, AddOneProduct)

/// A value that is made of others.
class ICombiner : public virtual IValue {
 public:
  virtual std::vector<engine::Object*> ObjectVariables() const = 0;
  virtual std::string GetFormulaString() const = 0;
  virtual void Setup() = 0;  // listens to its inputs
  virtual void Recalculate() = 0;
  virtual void CleanUp() = 0;
};
template <class T> class ICombinerOf : public virtual ICombiner {
 public:
  virtual T GetCombinedValue() const = 0;
};

namespace detail {
std::string FormulaString(CombinerType type, const std::string& constant, const std::string& combined);
/// The names on the way from a combiner through others back to it; empty when there is none.
std::string RingThrough(const engine::Object& combiner);
}  // namespace detail

/// An asset whose value follows those of others. It is worked out when one of them changes.
template <class Input, class T> class ScriptableCombiner : public Input, public ICombinerOf<T> {
  DESCRIBED_TEMPLATE(ScriptableCombiner, Input) {
    type.template Field<&ScriptableCombiner::constant>("constant");
    type.template Field<&ScriptableCombiner::variables>("variables");
    type.template Field<&ScriptableCombiner::type>("type");
    type.template Method<&ScriptableCombiner::Recalculate>("Recalculate");
  }

 public:
  T constant{};
  std::vector<engine::Ref<Input>> variables;  // missing ones count for nothing
  CombinerType type = CombinerType::Sum;

  T GetCombinedValue() const override;
  void Recalculate() override { this->Store(GetCombinedValue()); }
  /// An error in the log: it only recalculates.
  void SetValue(const T& value) override;

  void OnEnable() override { Setup(); }
  void Setup() override;
  void CleanUp() override;

  std::vector<engine::Object*> ObjectVariables() const override;
  std::string GetFormulaString() const override {
    return detail::FormulaString(type, engine::ToText(constant), engine::ToText(GetCombinedValue()));
  }
  void Check(const engine::ContentCheck& check) const override;
};

class ScriptableCombinerFloat : public ScriptableCombiner<ScriptableFloat, float> {
  DESCRIBED(ScriptableCombinerFloat, ScriptableCombiner<ScriptableFloat, float>)
};
class ScriptableCombinerDouble : public ScriptableCombiner<ScriptableDouble, double> {
  DESCRIBED(ScriptableCombinerDouble, ScriptableCombiner<ScriptableDouble, double>)
};

}  // namespace ElbrinExtra::DataArchitecture
