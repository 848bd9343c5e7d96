#include "utility/objects/GalleryHelper.h"

#include "engine/reflect/Describe.h"
#include "utility/core/OrderedMap.h"
#include "utility/runtime/ObjectExtensions.h"

namespace ElbrinExtra {

DESCRIBE(GalleryHelper) {
  type.Field<&GalleryHelper::provider>("provider");
  type.Method<&GalleryHelper::Add>("Add");
  type.Method<&GalleryHelper::Create>("Create");
}

void GalleryHelper::Instantiate(bool clear) {
  if (!provider) return;
  if (clear) ObjectExtensions::ClearChildren(Owner(), /*immediate=*/true);
  OrderedMap<std::string, std::vector<Item>> groups;
  for (const Item& item : provider->Items()) groups[item.Group].push_back(item);
  for (const auto& [name, items] : groups) Instantiate(items);
}

void GalleryHelper::Instantiate(const std::vector<Item>& group) {
  const std::string& name = group.front().Group;
  if (!name.empty() && !Owner().Find(name)) engine::Spawn(name, &Owner());
}

}  // namespace ElbrinExtra
