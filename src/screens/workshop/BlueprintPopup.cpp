#include "screens/workshop/BlueprintPopup.h"

#include "engine/reflect/Describe.h"
#include "screens/workshop/BlueprintView.h"

DESCRIBE(BlueprintPopup) {}

void BlueprintPopup::OnBeginShow(const engine::Value& data, bool /*animated*/) {
  SetBlueprint(data.To<::Blueprint>());
  TriggerChangeAll();
}

const std::vector<engine::Ref<BlueprintView>>& BlueprintPopup::BlueprintViews() const {
  return ElbrinExtra::ObjectExtensions::AutoGetAndCache(this, views_, true);
}

void BlueprintPopup::SetBlueprint(::Blueprint* blueprint) {
  blueprint_ = blueprint;
  for (const auto& view : BlueprintViews()) {
    if (view) view->ResetBlueprint(blueprint);
  }
}
