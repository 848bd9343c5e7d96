#include "screens/general/UpdatePopup.h"

#include "app/world/Global.h"
#include "engine/reflect/Describe.h"
#include "engine/reflect/Shared.h"
#include "engine/scene/Scenes.h"

DESCRIBE(UpdatePopup) {
  type.Method<&UpdatePopup::Go>("Go");
  type.Method<&UpdatePopup::OnPattern>("OnPattern");
}

void UpdatePopup::OnBeginShow(const engine::Value& data, bool /*animated*/) {
  game_ = engine::Shared<engine::SceneLoad>(data);
}

void UpdatePopup::Go() { StoreUtils::OpenStore(Global::AppID()); }

void UpdatePopup::OnPattern() {
  if (!game_) return;
  Dismiss(false);
  game_->activate = true;
}
