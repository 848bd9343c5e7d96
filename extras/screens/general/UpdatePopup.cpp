#include "screens/general/UpdatePopup.h"

#include <algorithm>

#include "app/world/Global.h"
#include "engine/reflect/Describe.h"
#include "engine/reflect/Shared.h"
#include "engine/scene/Scenes.h"
#include "utility/runtime/ReflectionUtils.h"

DESCRIBE(UpdatePopup) {
  type.Method<&UpdatePopup::Go>("Go");
  type.Method<&UpdatePopup::OnTapTap>("OnTapTap");
  type.Method<&UpdatePopup::OnPattern>("OnPattern");
}

void UpdatePopup::Go() { StoreUtils::OpenStore(Global::AppID()); }

void UpdatePopup::OnPattern() {
  const auto all = engine::Scenes::Current().FindAll<engine::Component>();
  const auto launcher = std::ranges::find_if(
      all, [](const engine::Component* one) { return engine::See(*one).type->ShortName() == "Launcher"; });
  if (launcher == all.end()) return;
  const auto game =
      engine::Shared<engine::SceneLoad>(ReflectionUtils::GetFieldValue(*launcher, "sceneLoadOperation"));
  if (!game) return;
  Dismiss(false);
  game->activate = true;
}
