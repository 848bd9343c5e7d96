#pragma once
#include <string_view>

class TreeSpecies;

/// All kinds of trees.
namespace TreeResources {

/// The first of that guid, or null.
TreeSpecies* GetSpecies(std::string_view guid);

}  // namespace TreeResources
