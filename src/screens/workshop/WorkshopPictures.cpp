/*
 * Finds the pictures, icons and names for houses and their parts, and builds the CSS that makes a
 * drawing show a house's present state. FindHouse and FindPart search their list from the front
 * and return a pointer into it, which holds only while that list stays unchanged. PartName relies
 * on FindPart for its text.
 */
#include "screens/workshop/WorkshopPictures.h"

#include <algorithm>

#include "engine/reflect/Describe.h"
#include "engine/render/Sprite.h"
#include "engine/text/Format.h"
#include "ui/framework/T.h"
#include "workshop/Blueprint.h"
#include "workshop/Construction.h"

DESCRIBE(WorkshopPictures::House) {
  type.Field<&WorkshopPictures::House::blueprint>("blueprint");
  type.Field<&WorkshopPictures::House::plan>("plan");
}
DESCRIBE(WorkshopPictures::Part) {
  type.Field<&WorkshopPictures::Part::id>("id");
  type.Field<&WorkshopPictures::Part::icon>("icon");
  type.Field<&WorkshopPictures::Part::nameKey>("nameKey");
}
DESCRIBE(WorkshopPictures) {
  type.Field<&WorkshopPictures::houses>("houses");
  type.Field<&WorkshopPictures::parts>("parts");
  type.Field<&WorkshopPictures::missing>("missing");
  type.Field<&WorkshopPictures::unpainted>("unpainted");
}

const WorkshopPictures::House* WorkshopPictures::FindHouse(const Blueprint* blueprint) const {
  const auto found = std::find_if(houses.begin(), houses.end(),
                                  [blueprint](const House& one) { return one.blueprint.Get() == blueprint; });
  return found == houses.end() ? nullptr : &*found;
}
const WorkshopPictures::Part* WorkshopPictures::FindPart(std::string_view id) const {
  const auto found = std::find_if(parts.begin(), parts.end(), [id](const Part& one) { return one.id == id; });
  return found == parts.end() ? nullptr : &*found;
}
// Adds a rule for each part that has not started, so one under construction gets none. With a wall
// and the paint to come, the result is `missing` for both in the order of Parts(), with
// `unpainted` right after the paint's; once all have started it is empty.
std::string WorkshopPictures::StyleOf(const Construction& house) const {
  std::string style;
  for (const auto& part : house.Parts()) {
    if (part->HasStarted) continue;
    style += engine::Format(missing, part->ID());
    if (part->Config()->IsPaint()) style += unpainted;
  }
  return style;
}
std::string WorkshopPictures::PartName(std::string_view id) const {
  const Part* part = FindPart(id);
  return part ? T::Say(part->nameKey) : "";
}
