#include "ui/framework/TweenTarget.h"

#include "engine/reflect/Describe.h"

namespace Corvane {

DESCRIBE(TweenTarget) {
  type.Field<&TweenTarget::target>("target");
  type.Field<&TweenTarget::member>("member");
}

}  // namespace Corvane
