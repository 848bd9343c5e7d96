#include "screens/general/UpdatePopup.h"

#include "app/world/Global.h"
#include "engine/reflect/Describe.h"
#include "engine/scene/Scenes.h"

DESCRIBE(UpdatePopup) {
  type.Method<&UpdatePopup::Go>("Go");
  type.Method<&UpdatePopup::OnPattern>("OnPattern");
}

void UpdatePopup::OnBeginShow(const engine::Value& data, bool /*animated*/) {
  const auto* object = data.As<std::shared_ptr<engine::Object>>();
  game_ = object ? std::dynamic_pointer_cast<engine::SceneLoad>(*object) : nullptr;
}

void UpdatePopup::Go() { StoreUtils::OpenStore(Global::AppID()); }

void UpdatePopup::OnPattern() {
  if (!game_) return;
  Dismiss(false);
  game_->activate = true;
}
