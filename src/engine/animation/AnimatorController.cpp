/*
 * Registers the fields of controllers, layers, states, transitions and state infos with
 * reflection, under the names given here. It also turns a state's info into a Value by that same
 * road, and finds a state of a layer by its name.
 */
#include "engine/animation/AnimatorController.h"

#include "engine/reflect/Describe.h"

namespace engine {

DESCRIBE(AnimationStateInfo) {
  type.Field<&AnimationStateInfo::name>("name");
  type.Field<&AnimationStateInfo::tag>("tag");
  type.Field<&AnimationStateInfo::normalizedTime>("normalizedTime");
  type.Field<&AnimationStateInfo::length>("length");
  type.Field<&AnimationStateInfo::speed>("speed");
  type.Field<&AnimationStateInfo::loops>("loops");
}

DESCRIBE(AnimationStateBehaviour) {}

DESCRIBE(AnimationTransition) {
  type.Field<&AnimationTransition::to>("to");
  type.Field<&AnimationTransition::trigger>("trigger");
  type.Field<&AnimationTransition::fade>("fade");
}

DESCRIBE(AnimationState) {
  type.Field<&AnimationState::name>("name");
  type.Field<&AnimationState::tag>("tag");
  type.Field<&AnimationState::clip>("clip");
  type.Field<&AnimationState::speed>("speed");
  type.Field<&AnimationState::speedParameter>("speedParameter");
  type.Field<&AnimationState::offsetParameter>("offsetParameter");
  type.Field<&AnimationState::timeParameter>("timeParameter");
  type.Field<&AnimationState::next>("next");
  type.Field<&AnimationState::behaviours>("behaviours");
}

DESCRIBE(AnimationLayer) {
  type.Field<&AnimationLayer::name>("name");
  type.Field<&AnimationLayer::weight>("weight");
  type.Field<&AnimationLayer::states>("states");
}

DESCRIBE(AnimatorController) {
  type.Field<&AnimatorController::layers>("layers");
  type.Field<&AnimatorController::parameters>("parameters");
}

// Starts from an empty Value and lets the reflected access of the type fill it, so no field is
// named here.
AnimationStateInfo::operator Value() const {
  Value value;
  detail::kAccess<AnimationStateInfo>.Read(this, value);
  return value;
}

// Goes through the states in their order, so the first of two with the same name wins; null when
// none fits. The pointer leads into `states` itself and holds only as long as that vector is not
// changed.
const AnimationState* AnimationLayer::Find(AnimationName state) const {
  for (const AnimationState& one : states) {
    if (AnimationName(one.name) == state) return &one;
  }
  return nullptr;
}

}  // namespace engine
