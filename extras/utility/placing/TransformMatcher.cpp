#include "utility/placing/TransformMatcher.h"

#include "engine/object/Log.h"
#include "engine/reflect/Describe.h"
#include "motion/SimpleMover.h"
#include "utility/runtime/ObjectUtils.h"

using namespace engine;
using ElbrinExtra::TransformPropertyExt::Contains;

namespace ElbrinExtra {

DESCRIBE(TransformMatcher) {
  type.Field<&TransformMatcher::target>("target");
  type.Field<&TransformMatcher::space>("space");
  type.Field<&TransformMatcher::props>("props");
  type.Method<&TransformMatcher::Match>("Match");
}

void TransformMatcher::Match(Object* c) {
  Transform* to = ObjectUtils::GetGameObject(target.Get());
  if (!to) return LogError("Target does not have transform", this);
  const Transform* from = ObjectUtils::GetGameObject(c);
  if (!from) return LogError("Object " + (c ? c->ToString() : "") + " does not have transform", this);

  if (Contains(props, TransformProperty::Position)) {
    space == Space::Self ? to->SetLocalPosition(from->LocalPosition()) : to->SetPosition(from->Position());
  }
  if (Contains(props, TransformProperty::Rotation)) {
    space == Space::Self ? to->SetLocalRotation(from->LocalRotation()) : to->SetRotation(from->Rotation());
    if (auto* mover = dynamic_cast<Pathing::SimpleMover*>(target.Get()))
      mover->SetTargetForward(to->Forward());
  }
  if (Contains(props, TransformProperty::Scale)) to->SetLocalScale(from->LocalScale());
}

}  // namespace ElbrinExtra
