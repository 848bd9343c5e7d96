#include "app/world/WorldAssetManager.h"

#include "app/assets/AssetManager.h"
#include "app/assets/AssetSelector.h"
#include "app/world/World.h"
#include "engine/reflect/Describe.h"
#include "utility/runtime/Executor.h"
#include "utility/runtime/FieldTraversal.h"

using Zumo::AssetManager::AssetManager;

namespace {
constexpr float kSettleTime = 0.5f;  // after the last group, before anybody uses them
}

DESCRIBE(WorldAssetManager) {
  type.Field<&WorldAssetManager::mainGroups>("mainGroups");
  type.Field<&WorldAssetManager::prestigeGroups>("prestigeGroups");
}

void WorldAssetManager::Check(const engine::ContentCheck& check) const {
  AssetManager::CheckTags(mainGroups, check);
  if (!prestigeGroups.empty()) AssetManager::CheckTags(prestigeGroups, check);
}

/// Null when its level has none.
const std::string* WorldAssetManager::PrestigeGroup() const {
  const auto index = static_cast<std::size_t>(World()->PrestigeIndex());
  return index < prestigeGroups.size() ? &prestigeGroups[index] : nullptr;
}

void WorldAssetManager::LoadTags(std::set<std::string> tags, Completion onComplete) {
  if (tags.empty()) return onComplete();
  const auto pending = std::make_shared<std::set<std::string>>(tags);
  for (const std::string& tag : tags) {
    AssetManager::Instance().Load(tag, [pending, tag, onComplete] {
      if (pending->erase(tag) > 0 && pending->empty()) onComplete();
    });
  }
}

void WorldAssetManager::LoadMain(Completion onComplete) {
  LoadTags({mainGroups.begin(), mainGroups.end()}, std::move(onComplete));
}

void WorldAssetManager::Load(Completion onComplete) {
  std::set<std::string> tags(mainGroups.begin(), mainGroups.end());
  if (const std::string* group = PrestigeGroup()) tags.insert(*group);
  LoadTags(std::move(tags), [onComplete = std::move(onComplete)] {
    Executor* executor = Executor::Instance();
    executor ? void(executor->Delay(kSettleTime, onComplete)) : onComplete();
  });
}

void WorldAssetManager::UnloadOnPrestige(const Completion& onComplete) {
  const std::string* kept = PrestigeGroup();
  for (const std::string& tag : prestigeGroups) {
    if (!kept || tag != *kept) AssetManager::Instance().Release(tag);
  }
  if (onComplete) onComplete();
}

void WorldAssetManager::UnloadAll(const Completion& onComplete) {
  for (const auto* tags : {&mainGroups, &prestigeGroups}) {
    for (const std::string& tag : *tags) AssetManager::Instance().Release(tag);
  }
  if (onComplete) onComplete();
}

void WorldAssetManager::InvalidateSelectors() {
  const ElbrinExtra::FieldTraversal<AssetSelector> selectors(engine::See(*World()), [](engine::Seen child) {
    return child.type->Kind() == engine::ValueKind::Struct || child.type->Is(engine::TypeOf<engine::Asset>());
  });
  selectors.Traverse([](AssetSelector& selector) { selector.Invalidate(); });
}
