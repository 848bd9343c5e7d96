#include "workshop/ConstructingPainter.h"

#include <unordered_set>

#include "engine/base/Numbers.h"
#include "engine/reflect/Describe.h"
#include "engine/render/Appearance.h"
#include "utility/presentation/RenderUtils.h"

DESCRIBE(ConstructingPainter) {
  type.Field<&ConstructingPainter::targets>("targets");
  type.Field<&ConstructingPainter::targetSelf>("targetSelf");
}

void ConstructingPainter::SetPainted(float painted) const {
  std::unordered_set<engine::Renderer*> renderers;
  const auto add = [&renderers](const engine::SceneObject& object) {
    const auto found = object.GetAllInChildren<engine::Renderer>(true);
    renderers.insert(found.begin(), found.end());
  };
  for (const auto& target : targets) {
    if (target) add(*target);
  }
  if (targetSelf) add(Owner());
  engine::PropertyBlock& values = ElbrinExtra::RenderUtils::MPB();
  for (engine::Renderer* one : renderers) {
    values = one->Properties();
    values.SetFloat(engine::kRawness, engine::Clamp01(1 - painted));
    one->SetProperties(values);
  }
}
