#include "utility/runtime/SiblingIndexer.h"

#include <algorithm>

#include "engine/reflect/Describe.h"
#include "engine/scene/Scene.h"

namespace ElbrinExtra {

DESCRIBE(SiblingIndexer) {
  type.Field<&SiblingIndexer::value>("value");
  type.Property<&SiblingIndexer::Index>("Index");
}

std::vector<SiblingIndexer*> SiblingIndexer::GetSiblingIndexers() const {
  const engine::SceneObject* parent = Owner().Parent();
  const engine::Scene* scene = Owner().GetScene();
  if (!parent && !scene) return {};
  std::vector<SiblingIndexer*> found;
  for (engine::SceneObject* sibling : parent ? parent->Children() : scene->Roots()) {
    for (auto* indexer : sibling->GetAll<SiblingIndexer>()) found.push_back(indexer);
  }
  return found;
}

std::int32_t SiblingIndexer::Index() const {
  auto siblings = GetSiblingIndexers();  // in the order of the objects
  std::stable_sort(siblings.begin(), siblings.end(),
                   [](const auto* a, const auto* b) { return a->value < b->value; });
  const auto place = std::find(siblings.begin(), siblings.end(), this);
  return place == siblings.end() ? 0 : static_cast<std::int32_t>(place - siblings.begin());
}

std::int32_t SiblingIndexer::GetIndex(const engine::SceneObject& object) {
  const auto* indexer = object.Get<SiblingIndexer>();
  return indexer ? indexer->Index() : 0;
}

}  // namespace ElbrinExtra
