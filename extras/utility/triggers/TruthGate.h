#pragma once
#include "engine/scene/Component.h"
#include "utility/runtime/TypedEvents.h"

namespace Tavomir {

/// Makes one truth of two, and tells it each time one of them is written.
class TruthGate : public engine::Component {
  DESCRIBED(TruthGate, engine::Component)

 public:
  BoolEvent Trigger;

  bool A() const { return a_; }
  void SetA(bool v);
  bool B() const { return b_; }
  void SetB(bool v);
  // Written in silence.
  bool OnlyA() const { return a_; }
  void SetOnlyA(bool v) { a_ = v; }
  bool OnlyB() const { return b_; }
  void SetOnlyB(bool v) { b_ = v; }

 protected:
  virtual bool Combine(bool a, bool b) const = 0;
  virtual bool TellsOnlyTrue() const = 0;

 private:
  void Tell();

  bool a_ = false, b_ = false;
};

class AndTrigger : public TruthGate {
  DESCRIBED(AndTrigger, TruthGate)

 public:
  bool dontTriggerIfAnyFalse = false;

 protected:
  bool Combine(bool a, bool b) const override { return a && b; }
  bool TellsOnlyTrue() const override { return dontTriggerIfAnyFalse; }
};

class OrTrigger : public TruthGate {
  DESCRIBED(OrTrigger, TruthGate)

 public:
  bool dontTriggerIfBothFalse = false;

 protected:
  bool Combine(bool a, bool b) const override { return a || b; }
  bool TellsOnlyTrue() const override { return dontTriggerIfBothFalse; }
};

}  // namespace Tavomir
