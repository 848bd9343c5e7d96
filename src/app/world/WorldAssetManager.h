#pragma once
#include <functional>
#include <set>
#include <string>
#include <vector>

#include "app/life/AWorldManager.h"

/// Knows which groups of assets a world needs: some always, and one for its level of prestige.
class WorldAssetManager : public AWorldManager {
  DESCRIBED(WorldAssetManager, AWorldManager)

 public:
  std::vector<std::string> mainGroups, prestigeGroups;  // tags; the second by the level of prestige

  using Completion = std::function<void()>;
  void LoadMain(Completion onComplete);
  /// With the group of the present level. It completes half a second after the last one has come.
  void Load(Completion onComplete);
  void LoadOnPrestige(Completion onComplete) { Load(std::move(onComplete)); }
  void UnloadOnPrestige(const Completion& onComplete);
  void UnloadAll(const Completion& onComplete);
  /// All that the world leads to is looked up again: another variant counts.
  void InvalidateSelectors();

  std::string Key() const override { return "WorldAssetManager"; }
  void Check(const engine::ContentCheck& check) const override;

 private:
  const std::string* PrestigeGroup() const;
  static void LoadTags(std::set<std::string> tags, Completion onComplete);
};
