#include "factory/logistics/TreeResources.h"

#include <algorithm>

#include "engine/content/Content.h"
#include "engine/object/Static.h"
#include "factory/logistics/ATreeSpecies.h"

const std::vector<engine::Ref<ATreeSpecies>>& TreeResources::AllSpecies() {
  struct Known {
    std::vector<engine::Ref<ATreeSpecies>> species;
  };
  auto& species = engine::Static<Known>().species;
  if (!species.empty()) return species;
  for (engine::Asset* asset : engine::Content::Current().Assets()) {
    if (auto* one = dynamic_cast<ATreeSpecies*>(asset)) species.emplace_back(one);
  }
  return species;
}

ATreeSpecies* TreeResources::GetSpecies(std::string_view guid) {
  const auto& all = AllSpecies();
  const auto found = std::find_if(all.begin(), all.end(),
                                  [guid](const auto& species) { return species && species->guid == guid; });
  return found == all.end() ? nullptr : found->Get();
}
