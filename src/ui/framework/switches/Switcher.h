#pragma once
#include <vector>

#include "engine/reflect/WiredEvent.h"
#include "ui/framework/switches/ConstantBinder.h"

namespace Corvane {

/// Gives a part of the interface the look of what is on, or off.
class Switcher : public engine::Component {
  DESCRIBED(Switcher, engine::Component)

 public:
  using Binder = ConstantBinder;

  bool bindOnEnable = false;
  std::vector<Binder> onStates, offStates;

  /// What it shows when it is enabled.
  virtual bool State() const { return true; }
  void Switch(bool state);

  void OnEnable() override;

 private:
  void Init();
  bool didInit_ = false;
};

/// Hands a truth on, as it is or turned round.
class Toggler : public engine::Component {
  DESCRIBED(Toggler, engine::Component)

 public:
  DataBinder::Member getter;  // a bool
  engine::WiredEvent<bool> setter;

  void Toggle(bool value) { setter(value); }
  /// To the contrary of what the getter says now.
  void Flip();

 private:
  bool initialized_ = false;
};

}  // namespace Corvane
