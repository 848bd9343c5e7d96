#pragma once
#include <cstdint>
#include <vector>

#include "engine/reflect/Type.h"

namespace ElbrinExtra::Idle {

/// A staircase of numbers: each holds from its step on.
class StepNumber {
  DESCRIBED(StepNumber)

 public:
  struct Step {
    DESCRIBED(Step)
    std::int32_t step = 0;
    double value = 0;
  };
  std::vector<Step> steps;

  std::vector<Step> NewSortedSteps() const;
  void Sort();
  StepNumber CreateSorted() const;
  const Step* GetStep(int s) const;  // the one in effect, or null
  double GetValue(int s, double defaultVal) const;
  bool IsStep(int s) const;

  /// Of all whole steps between the two, or only of the entries there.
  double GetSum(int from, int to, bool atStepsOnly) const;
  double GetProduct(int from, int to, bool atStepsOnly) const;
  /// What GetSum gives, step by step.
  double GetSumBrute(int from, int to, bool atStepsOnly) const;

 private:
  template <class F> void ForEachStretch(int from, int to, bool atStepsOnly, F&& visit) const;
  bool sorted_ = false;
};

/// a op1 (b op2 x): 1 + x as it is made.
class IncrementNumber {
  DESCRIBED(IncrementNumber)

 public:
  enum class Operator : std::int32_t { Add, Mult, Pow };
  friend DESCRIBED_ENUM(Operator, Add, Mult, Pow);

  double a = 1;
  Operator op1 = Operator::Add;
  double b = 1;
  Operator op2 = Operator::Mult;

  IncrementNumber() = default;
  IncrementNumber(double va, double vb) : a(va), b(vb) {}
  /// a * b ^ x, or else a + b * x.
  IncrementNumber(double va, double vb, bool expo)
      : a(va),
        op1(expo ? Operator::Mult : Operator::Add),
        b(vb),
        op2(expo ? Operator::Pow : Operator::Mult) {}

  double GetValue(double x) const { return GetValueAuto(x); }
  double GetValueAuto(double x) const;
  /// The sum of the values at x1, x1 + dx ... up to x2.
  double GetValue(double x1, double x2, double dx) const;
  /// The same sum, value by value.
  double GetValueBrute(double x1, double x2, double dx) const;
};

}  // namespace ElbrinExtra::Idle
