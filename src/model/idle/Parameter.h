#pragma once
#include "model/idle/IParameter.h"

namespace Corvane::Idle {

/// A node that holds a number of its own.
class AbstractParameter : public IParameter {
 protected:
  AbstractParameter(std::string name, SecuredDouble value) : IParameter(std::move(name)) { Store(value); }
  double Compute() const override { return Stored(); }
};

/// Tells of every setting, also to the value that it has.
class Parameter : public AbstractParameter {
 public:
  explicit Parameter(std::string name = {}, SecuredDouble value = 0)
      : AbstractParameter(std::move(name), value) {}
  void SetValue(SecuredDouble value) override {
    Store(value);
    RaiseChanged();
  }
};

class ConstantParameter : public AbstractParameter {
 public:
  explicit ConstantParameter(std::string name = {}, SecuredDouble value = 0)
      : AbstractParameter(std::move(name), value) {}
  void SetValue(SecuredDouble value) override;
};

/// Keeps its value between two bounds, and begins at the lower one.
class BoundParameter : public AbstractParameter {
 public:
  explicit BoundParameter(std::string name = {}, SecuredDouble min = 0, SecuredDouble max = 1)
      : AbstractParameter(std::move(name), min), minValue(min), maxValue(SecuredDouble::Max(min, max)) {}
  void SetValue(SecuredDouble value) override {
    Store(SecuredDouble::Clamp(value, minValue, maxValue));
    RaiseChanged();
  }

 private:
  SecuredDouble minValue, maxValue;
};

}  // namespace Corvane::Idle
