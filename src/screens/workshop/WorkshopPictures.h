#pragma once
#include <string>
#include <string_view>
#include <vector>

#include "engine/content/Asset.h"

class Blueprint;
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
    engine::Ref<engine::Sprite> plan;     // on blue paper
    engine::Ref<engine::Sprite> outline;  // where it is going to stand
  };
  struct Part {
    DESCRIBED(Part)
    std::string id;  // the same in all houses
    engine::Ref<engine::Sprite> icon;
    std::string nameKey;  // of the localized texts
  };
  std::vector<House> houses;
  std::vector<Part> parts;

  // Null for what is not in the list.
  const House* FindHouse(const Blueprint* blueprint) const;
  const Part* FindPart(std::string_view id) const;
  /// For players; empty for an unknown one.
  std::string PartName(std::string_view id) const;
};
