#pragma once
#include <vector>

#include "app/life/AWorldManager.h"
#include "engine/scene/SceneObject.h"
#include "utility/runtime/Bool3.h"

/// What the shop shows in its world, from the top down.
class WorldShop : public AWorldManager {
  DESCRIBED(WorldShop, AWorldManager)

 public:
  struct SectionEntry {
    DESCRIBED(SectionEntry)

    engine::Ref<engine::SceneObject> section;  // a template
    Bool3 china;                               // false: it is not shown in this edition
  };

  std::vector<SectionEntry> sectionEntries;

  std::vector<engine::SceneObject*> GetShopSections() const;

  std::string Key() const override { return "WorldShop"; }
};
