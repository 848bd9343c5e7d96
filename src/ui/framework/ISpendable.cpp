#include "ui/framework/ISpendable.h"

#include "engine/reflect/Describe.h"

namespace Corvane {

DESCRIBE(ISpendable) {
  type.Property<&ISpendable::Cost>("Cost");
  type.Property<&ISpendable::Currency>("Currency");
}

}  // namespace Corvane
