#include "utility/presentation/AnimationClipEventTeller.h"

#include "engine/reflect/Describe.h"

namespace ElbrinExtra {

DESCRIBE(AnimationClipEventTeller) {
  type.Field<&AnimationClipEventTeller::onEvent>("onEvent");
  type.Field<&AnimationClipEventTeller::onFloatEvent>("onFloatEvent");
  type.Field<&AnimationClipEventTeller::onIntEvent>("onIntEvent");
  type.Field<&AnimationClipEventTeller::onStringEvent>("onStringEvent");
  type.Field<&AnimationClipEventTeller::onObjectEvent>("onObjectEvent");
  type.Method<&AnimationClipEventTeller::OnEvent>("OnEvent");
  type.Method<&AnimationClipEventTeller::OnFloat>("OnFloat");
  type.Method<&AnimationClipEventTeller::OnInt>("OnInt");
  type.Method<&AnimationClipEventTeller::OnString>("OnString");
  type.Method<&AnimationClipEventTeller::OnObject>("OnObject");
}

}  // namespace ElbrinExtra
