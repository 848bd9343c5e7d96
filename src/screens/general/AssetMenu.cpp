#include "screens/general/AssetMenu.h"

#include "engine/platform/Memory.h"
#include "engine/reflect/Describe.h"
#include "screens/general/AssetViews.h"

DESCRIBE(AssetMenu) {
  type.Field<&AssetMenu::view>("view");
  type.Method<&AssetMenu::OnReleaseUnusedPressed>("OnReleaseUnusedPressed");
}

void AssetMenu::OnReleaseUnusedPressed() { engine::FreeUnused(); }

void AssetMenu::OnEnable() {
  if (view) view->Setup(engine::Make<AssetManagerModel>());
}
void AssetMenu::OnDisable() {
  if (view) view->TearDown();
}
