#include "app/view/PopupPlace.h"

#include "engine/reflect/Describe.h"

DESCRIBE(PopupPlace) {
  type.Field<&PopupPlace::popups>("popups");
  type.Field<&PopupPlace::viewBounds>("viewBounds");
}
