#include "app/view/EarsHeight.h"

#include <algorithm>

#include "engine/reflect/Describe.h"
#include "engine/render/Camera.h"
#include "engine/scene/SceneObject.h"

DESCRIBE(EarsHeight) {
  type.Field<&EarsHeight::camera>("camera");
  type.Field<&EarsHeight::groundSize>("groundSize");
  type.Field<&EarsHeight::rise>("rise");
}

void EarsHeight::OnLate() {
  if (!camera) return;
  Owner().SetLocalPosition({0, 0, -rise * std::max(camera->orthographicSize - groundSize, 0.0f)});
}
