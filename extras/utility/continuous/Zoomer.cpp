#include "utility/continuous/Zoomer.h"

#include "engine/reflect/Describe.h"
#include "engine/scene/SceneObject.h"

using namespace engine;

namespace ElbrinExtra::MonoAnim {

DESCRIBE(Zoomer) {
  type.Field<&Zoomer::from>("from");
  type.Field<&Zoomer::specifyTo>("specifyTo");
  type.Field<&Zoomer::to>("to");
}

void Zoomer::Begin() {
  Tweens::Stop(TweenID());
  cachedScale_ = Trans().LocalScale();
  Trans().SetLocalScale(glm::vec3(from));
  Play(ScaleTo(Trans(), specifyTo ? glm::vec3(to) : *cachedScale_, time));
}

void Zoomer::Revert() {
  Tweens::Stop(TweenID());
  if (cachedScale_) Trans().SetLocalScale(*cachedScale_);
}

}  // namespace ElbrinExtra::MonoAnim
