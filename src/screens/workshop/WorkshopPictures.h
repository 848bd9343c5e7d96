#pragma once
#include <string>
#include <string_view>
#include <vector>

#include "engine/content/Asset.h"

class Blueprint;
class Construction;
namespace engine {
class Sprite;
}

/// How screens draw houses that are not finished, and the parts of houses.
class WorkshopPictures : public engine::Asset {
  DESCRIBED(WorkshopPictures, engine::Asset)

 public:
  struct House {
    DESCRIBED(House)
    engine::Ref<Blueprint> blueprint;
    engine::Ref<engine::Sprite> plan;  // on blue paper
  };
  struct Part {
    DESCRIBED(Part)
    std::string id;  // the same in all houses
    engine::Ref<engine::Sprite> icon;
    std::string nameKey;  // of the localized texts
  };
  std::vector<House> houses;
  std::vector<Part> parts;
  // CSS for the drawing of a house, in which each part has the class of its id.
  std::string missing;    // how a part looks that is still to come; {0} is its id
  std::string unpainted;  // how the house does before its paint

  // Null for what is not in the list.
  const House* FindHouse(const Blueprint* blueprint) const;
  const Part* FindPart(std::string_view id) const;
  /// What turns the drawing of the whole house into one of what stands so far.
  std::string StyleOf(const Construction& house) const;
  /// For players; empty for an unknown one.
  std::string PartName(std::string_view id) const;
};
