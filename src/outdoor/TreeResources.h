#pragma once
#include <string_view>
#include <vector>

#include "engine/object/Object.h"

class TreeSpecies;

/// The kinds of trees of all worlds.
namespace TreeResources {

const std::vector<engine::Ref<TreeSpecies>>& AllSpecies();
/// The first of that guid, or null.
TreeSpecies* GetSpecies(std::string_view guid);

}  // namespace TreeResources
