#include "outdoor/TreeResources.h"

#include <unordered_map>

#include "engine/content/Content.h"
#include "engine/object/Static.h"
#include "outdoor/TreeSpecies.h"

TreeSpecies* TreeResources::GetSpecies(std::string_view guid) {
  struct Known {
    std::unordered_map<std::string, engine::Ref<TreeSpecies>> species;
  };
  auto& found = engine::Static<Known>().species[std::string(guid)];
  if (found || guid.empty()) return found.Get();
  for (engine::Asset* asset : engine::Content::Current().Assets()) {
    auto* species = dynamic_cast<TreeSpecies*>(asset);
    if (!species || species->guid != guid) continue;
    found = species;
    break;
  }
  return found.Get();
}
