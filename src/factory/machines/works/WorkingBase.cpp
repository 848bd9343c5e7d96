#include "factory/machines/works/WorkingBase.h"

#include <algorithm>

#include "engine/reflect/Describe.h"
#include "engine/scene/SceneObject.h"

DESCRIBE(WorkingBase) { type.Field<&WorkingBase::bounds>("bounds"); }

float WorkingBase::UpperBound() const { return bounds.size.y / 2 + Owner().Position().y; }
float WorkingBase::Length() const { return std::max(bounds.size.x, bounds.size.z); }
glm::vec3 WorkingBase::Direction() const {
  return Length() == bounds.size.x ? Owner().Right() : Owner().Forward();
}
