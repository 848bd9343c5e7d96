#include "utility/objects/SceneSwitcher.h"

#include "engine/object/Log.h"
#include "engine/reflect/Describe.h"
#include "utility/presentation/InspectorAttributes.h"

namespace ElbrinExtra {

DESCRIBE(SceneSwitcher) {
  type.Field<&SceneSwitcher::sceneName>("sceneName").With<SceneNameAttribute>();
  type.Field<&SceneSwitcher::mode>("mode");
  type.Method<&SceneSwitcher::Switch>("Switch");
}

void SceneSwitcher::Switch() {
  const engine::Scene* own = Owner().GetScene();
  if (own && own->Name() == sceneName) {
    engine::LogError("Trying to load current scene. This will cause infinite loop.", this);
  } else {
    engine::Scenes::Current().Load(sceneName, mode);
  }
}

}  // namespace ElbrinExtra
