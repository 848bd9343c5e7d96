#pragma once
#include <vector>

#include "engine/scene/Component.h"
#include "utility/triggers/StateToggler.h"

namespace ElbrinExtra {

/// Keeps what stands below its object in order: first those whose toggler is on, as they stood at the
/// beginning, then the others.
class ChildrenSwapper : public engine::Component {
  DESCRIBED(ChildrenSwapper, engine::Component)

 public:
  std::vector<engine::Ref<StateToggler>> stateTogglers;  // found at its start

  void UpdateLayout();
  void HandleOnStateChanged(StateToggler*) { UpdateLayout(); }
  void OnStart() override;

 private:
  std::vector<StateToggler*> Togglers() const;
};

/// Tells which child its object is.
class SiblingIndexCaller : public engine::Component {
  DESCRIBED(SiblingIndexCaller, engine::Component)

 public:
  IntEvent onCalled;
  void Call();
};

}  // namespace ElbrinExtra
