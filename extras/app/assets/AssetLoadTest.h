#pragma once
#include <string>
#include <vector>

#include "app/assets/AssetGroup.h"
#include "engine/scene/Component.h"

namespace Zumo::AssetManager {

/// Lets a developer see that assets come: three seconds after it starts it loads what it names, and logs each
/// step.
class AssetLoadTest : public engine::Component {
  DESCRIBED(AssetLoadTest, engine::Component)

 public:
  engine::Ref<AssetGroup> group;
  std::vector<AssetReference> references;
  AssetReference referenceAtlased;      // one sprite of a set
  std::vector<std::string> loadGroups;  // by their tags

  void OnStart() override { StartRoutine(Load()); }

 private:
  engine::Routine Load();
  void Load(const AssetReference& reference, const char* what);
  void OnLoaded(AssetEntry* entry, bool loaded);

  std::vector<std::shared_ptr<AssetEntry>> entries_;
};

}  // namespace Zumo::AssetManager
