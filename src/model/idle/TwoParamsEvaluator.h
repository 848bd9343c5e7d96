#pragma once
#include "model/idle/Parameter.h"

namespace Corvane::Idle {

/// A node made of two others. Nodes that it made itself belong to it.
class TwoParamsEvaluator : public IParameter {
 public:
  IParameter* A() const { return a_; }
  IParameter* B() const { return b_; }
  void SetA(IParameter* a) { Rewire(a_, a); }
  void SetB(IParameter* b) { Rewire(b_, b); }
  /// Without effect: the value comes from A and B.
  void SetValue(SecuredDouble value) override;
  std::string Description() const override;

 protected:
  TwoParamsEvaluator(std::string name, SecuredDouble a, SecuredDouble b);
  TwoParamsEvaluator(std::string name, IParameter* a, IParameter* b);

  void OnInputLost(IParameter& input) override;
  static double ValueOf(const IParameter* input);

 private:
  std::shared_ptr<Parameter> ownA_, ownB_;
  IParameter *a_ = nullptr, *b_ = nullptr;
};

class SubtractEvaluator : public TwoParamsEvaluator {
 public:
  explicit SubtractEvaluator(std::string name = {}, SecuredDouble a = 0, SecuredDouble b = 0)
      : TwoParamsEvaluator(std::move(name), a, b) {}
  SubtractEvaluator(std::string name, IParameter* a, IParameter* b)
      : TwoParamsEvaluator(std::move(name), a, b) {}

 protected:
  double Compute() const override { return ValueOf(A()) - ValueOf(B()); }
};

class DivEvaluator : public TwoParamsEvaluator {
 public:
  explicit DivEvaluator(std::string name = {}, SecuredDouble a = 0, SecuredDouble b = 0)
      : TwoParamsEvaluator(std::move(name), a, b) {}
  DivEvaluator(std::string name, IParameter* a, IParameter* b) : TwoParamsEvaluator(std::move(name), a, b) {}

 protected:
  double Compute() const override { return ValueOf(A()) / ValueOf(B()); }
};

class PowEvaluator : public TwoParamsEvaluator {
 public:
  explicit PowEvaluator(std::string name = {}, SecuredDouble a = 0, SecuredDouble b = 0)
      : TwoParamsEvaluator(std::move(name), a, b) {}
  PowEvaluator(std::string name, IParameter* a, IParameter* b) : TwoParamsEvaluator(std::move(name), a, b) {}

 protected:
  double Compute() const override;
};

/// A while its condition is above 0, else B.
class TernaryEvaluator : public IParameter {
 public:
  explicit TernaryEvaluator(std::string name = {}, IParameter* condition = nullptr, IParameter* a = nullptr,
                            IParameter* b = nullptr);
  IParameter* Condition() const { return condition_; }
  IParameter* A() const { return a_; }
  IParameter* B() const { return b_; }
  void SetCondition(IParameter* condition) { Rewire(condition_, condition); }
  void SetA(IParameter* a) { Rewire(a_, a); }
  void SetB(IParameter* b) { Rewire(b_, b); }
  /// It cannot be set.
  void SetValue(SecuredDouble value) override;
  std::string Description() const override;

 protected:
  double Compute() const override;
  void OnInputLost(IParameter& input) override;

 private:
  IParameter *condition_ = nullptr, *a_ = nullptr, *b_ = nullptr;
};

}  // namespace Corvane::Idle
