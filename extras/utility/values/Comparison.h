#pragma once
#include "utility/core/ComparisonOperator.h"
#include "utility/values/ValueWrapper.h"

namespace ElbrinExtra::DataArchitecture {

/// Says whether two numbers stand in a relation.
class IComparison {
 public:
  virtual ~IComparison() = default;
  virtual ComparisonOperator Relation() const = 0;
  virtual void SetRelation(ComparisonOperator relation) = 0;
  virtual double A() const = 0;
  virtual void SetA(double a) = 0;
  virtual double B() const = 0;
  virtual void SetB(double b) = 0;
  virtual bool IsTrue() const = 0;
  engine::Event<> OnResultChanged;
  virtual void InvokeOnResultChanged() = 0;
};

/// Remembers the result of a comparison, and tells when it is another one at the end. That end is no
/// destructor, since listeners may throw.
class ComparisionChangeCheck {
 public:
  explicit ComparisionChangeCheck(IComparison& comparison)
      : comparison_(comparison), before_(comparison.IsTrue()) {}
  void Dispose() {
    if (comparison_.IsTrue() != before_) comparison_.InvokeOnResultChanged();
  }

 private:
  IComparison& comparison_;
  bool before_;
};

/// Keeps its result until something changes.
class AComparison : public engine::Object, public IComparison {
  DESCRIBED(AComparison, engine::Object)

 public:
  ComparisonOperator relation{};  // never true without one

  ComparisonOperator Relation() const override { return relation; }
  void SetRelation(ComparisonOperator to) override;
  void SetA(double a) override;
  void SetB(double b) override;
  bool IsTrue() const override;
  void InvokeOnResultChanged() override;

 protected:
  virtual void StoreA(double) {}
  virtual void StoreB(double) {}

 private:
  template <class F> void Change(F&& store);
  mutable std::optional<bool> isTrue_;
};

class Comparison : public AComparison {
  DESCRIBED(Comparison, AComparison)

 public:
  double a = 0, b = 0;
  double A() const override { return a; }
  double B() const override { return b; }

 protected:
  void StoreA(double value) override { a = value; }
  void StoreB(double value) override { b = value; }
};

/// Compares what two wrappers give, and tells whenever that changes. Only they set its numbers.
template <class TA, class TB> class ValueComparison : public AComparison {
  DESCRIBED_TEMPLATE(ValueComparison, AComparison) {
    type.template Field<&ValueComparison::a>("a");
    type.template Field<&ValueComparison::b>("b");
  }

 public:
  std::shared_ptr<TA> a = engine::Make<TA>();
  std::shared_ptr<TB> b = engine::Make<TB>();
  double A() const override { return a ? a->Value() : 0; }
  double B() const override { return b ? b->Value() : 0; }

  virtual void Setup() {
    for (ValueWrapper* operand : Operands()) {
      if (!operand) continue;
      operand->Setup();
      operand->OnValueChanged.template Set<&AComparison::InvokeOnResultChanged>(this);
    }
    InvokeOnResultChanged();
  }
  virtual void CleanUp() {
    for (ValueWrapper* operand : Operands()) {
      if (!operand) continue;
      operand->CleanUp();
      operand->OnValueChanged.template Remove<&AComparison::InvokeOnResultChanged>(this);
    }
  }

 private:
  std::array<ValueWrapper*, 2> Operands() const { return {a.get(), b.get()}; }
};

}  // namespace ElbrinExtra::DataArchitecture
