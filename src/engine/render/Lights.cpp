/*
 * Names the fields of the three kinds of light for reflection, and lists each light in the current
 * RenderWorld from OnEnable until OnDisable.
 */
#include "engine/render/Lights.h"

#include "engine/reflect/Describe.h"
#include "engine/render/RenderWorld.h"

namespace engine {

DESCRIBE(Sun) {
  type.Field<&Sun::color>("color");
  type.Field<&Sun::strength>("strength");
  type.Field<&Sun::castsShadows>("castsShadows");
}

DESCRIBE(Sky) {
  type.Field<&Sky::above>("above");
  type.Field<&Sky::below>("below");
  type.Field<&Sky::strength>("strength");
  type.Field<&Sky::haze>("haze");
  type.Field<&Sky::hazeFrom>("hazeFrom");
  type.Field<&Sky::hazeTo>("hazeTo");
  type.Field<&Sky::hazeMost>("hazeMost");
  type.Field<&Sky::exposure>("exposure");
}

DESCRIBE(Lamp) {
  type.Field<&Lamp::color>("color");
  type.Field<&Lamp::range>("range");
  type.Field<&Lamp::strength>("strength");
  type.Field<&Lamp::halo>("halo");
  type.Field<&Lamp::groundAt>("groundAt");
}

// Each call asks for the current world anew, so both calls of a pair must meet the same one, or
// the entry stays behind in the first. New entries go to the end, so the lists keep the order of
// enabling.
void Sun::OnEnable() { RenderWorld::Current().suns.push_back(this); }
void Sun::OnDisable() { std::erase(RenderWorld::Current().suns, this); }
void Sky::OnEnable() { RenderWorld::Current().skies.push_back(this); }
void Sky::OnDisable() { std::erase(RenderWorld::Current().skies, this); }
void Lamp::OnEnable() { RenderWorld::Current().lamps.push_back(this); }
void Lamp::OnDisable() { std::erase(RenderWorld::Current().lamps, this); }

}  // namespace engine
