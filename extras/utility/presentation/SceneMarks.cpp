#include "utility/presentation/SceneMarks.h"

#include "engine/reflect/Describe.h"
#include "engine/scene/SceneObject.h"

namespace ElbrinExtra {

DESCRIBE(ObjectLinkWarner) {}
DESCRIBE(ShouldNotHaveInPlay) {}

DESCRIBE(PointOfInfo::Visual) {
  type.Field<&Visual::textColor>("textColor");
  type.Field<&Visual::backgroundTint>("backgroundTint");
}
DESCRIBE(PointOfInfo) {
  type.Field<&PointOfInfo::boxBG>("boxBG");
  type.Field<&PointOfInfo::title>("title");
  type.Field<&PointOfInfo::details>("details");
  type.Field<&PointOfInfo::visual>("visual");
}

void PointOfInfo::OnWake() { Destroy(&Owner()); }

}  // namespace ElbrinExtra
