#pragma once
#include <limits>

#include "model/idle/Parameter.h"

namespace Corvane::Idle {

/// A node that combines any number of others, in the order in which they were added.
class AbstractEvaluator : public IParameter {
 public:
  void Add(IParameter* input);
  void Remove(IParameter* input);
  void RemoveAll();
  const std::vector<IParameter*>& Parameters() const { return Inputs(); }
  /// It cannot be set.
  void SetValue(SecuredDouble value) override;
  /// Tells the listeners that `parameter` changed; no number becomes stale.
  void TriggerChanged(IParameter& parameter);
  /// With its inputs.
  virtual std::string LongDescription() const { return Description(); }

 protected:
  using IParameter::IParameter;
  std::string ListedAs(std::string_view prefix) const;
  double Sum() const;
};

inline constexpr double kMostNegative = std::numeric_limits<double>::lowest();
inline constexpr double kMostPositive = std::numeric_limits<double>::max();

class SumEvaluator : public AbstractEvaluator {
 public:
  explicit SumEvaluator(std::string name = {}) : AbstractEvaluator(std::move(name)) {}
  std::string LongDescription() const override { return ListedAs("SUM("); }

 protected:
  double Compute() const override { return Sum(); }
};

/// A sum whose first input is a number of its own.
class OneSumEvaluator : public SumEvaluator {
 public:
  explicit OneSumEvaluator(std::string name = {}, SecuredDouble constant = 1);
  SecuredDouble ConstValue() const { return constant_->Value(); }
  void SetConstValue(SecuredDouble value) { constant_->SetValue(value); }

 private:
  std::shared_ptr<Parameter> constant_;
};

class ProductEvaluator : public AbstractEvaluator {
 public:
  explicit ProductEvaluator(std::string name = {}) : AbstractEvaluator(std::move(name)) {}
  std::string LongDescription() const override { return ListedAs("Product("); }

 protected:
  double Compute() const override;
};

/// One, and what each input has above one.
class AdaptProductEvaluator : public AbstractEvaluator {
 public:
  explicit AdaptProductEvaluator(std::string name = {}) : AbstractEvaluator(std::move(name)) {}
  std::string LongDescription() const override { return ListedAs("SUM("); }

 protected:
  double Compute() const override;
};

/// A sum that is one while it has no inputs.
class SumStackEvaluator : public AbstractEvaluator {
 public:
  explicit SumStackEvaluator(std::string name = {}) : AbstractEvaluator(std::move(name)) {}
  std::string LongDescription() const override { return ListedAs("SUM("); }

 protected:
  double Compute() const override { return Inputs().empty() ? 1 : Sum(); }
};

class SumInversedEvaluator : public AbstractEvaluator {
 public:
  explicit SumInversedEvaluator(std::string name = {}) : AbstractEvaluator(std::move(name)) {}
  std::string LongDescription() const override { return ListedAs("SUM_INVERSED("); }

 protected:
  double Compute() const override;
};

class MaxEvaluator : public AbstractEvaluator {
 public:
  explicit MaxEvaluator(std::string name = {}, SecuredDouble defaultValue = kMostNegative)
      : AbstractEvaluator(std::move(name)), defaultValue_(defaultValue) {}
  std::string LongDescription() const override { return ListedAs("MAX("); }

 protected:
  double Compute() const override;

 private:
  SecuredDouble defaultValue_;
};

class MinEvaluator : public AbstractEvaluator {
 public:
  explicit MinEvaluator(std::string name = {}, SecuredDouble defaultValue = kMostPositive)
      : AbstractEvaluator(std::move(name)), defaultValue_(defaultValue) {}
  std::string LongDescription() const override { return ListedAs("MIN("); }

 protected:
  double Compute() const override;

 private:
  SecuredDouble defaultValue_;
};

class AverageEvaluator : public AbstractEvaluator {
 public:
  explicit AverageEvaluator(std::string name = {}) : AbstractEvaluator(std::move(name)) {}

 protected:
  double Compute() const override;
};

class NonZeroAverageEvaluator : public AbstractEvaluator {
 public:
  explicit NonZeroAverageEvaluator(std::string name = {}) : AbstractEvaluator(std::move(name)) {}

 protected:
  double Compute() const override;
};

/// The first input that is not 0. While all are 0, it stays what it was.
class FirstNonZeroEvaluator : public AbstractEvaluator {
 public:
  explicit FirstNonZeroEvaluator(std::string name = {}) : AbstractEvaluator(std::move(name)) {}

 protected:
  double Compute() const override;
};

}  // namespace Corvane::Idle
