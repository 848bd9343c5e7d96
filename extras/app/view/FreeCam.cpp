/*
 * Registers ten fields of the free camera under their own names, so that reflection can read and
 * set them. The last mouse position is not among them.
 */
#include "app/view/FreeCam.h"

#include "engine/reflect/Describe.h"
#include "engine/render/Camera.h"

DESCRIBE(FreeCam) {
  type.Field<&FreeCam::mover>("mover");
  type.Field<&FreeCam::cam>("cam");
  type.Field<&FreeCam::moveSensitivity>("moveSensitivity");
  type.Field<&FreeCam::scrollSensitivity>("scrollSensitivity");
  type.Field<&FreeCam::lookSensitivity>("lookSensitivity");
  type.Field<&FreeCam::sprintMult>("sprintMult");
  type.Field<&FreeCam::slowMult>("slowMult");
  type.Field<&FreeCam::worldUp>("worldUp");
  type.Field<&FreeCam::lerpSpeed>("lerpSpeed");
  type.Field<&FreeCam::speedMode>("speedMode");
}
