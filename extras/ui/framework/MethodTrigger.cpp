#include "ui/framework/MethodTrigger.h"

#include "engine/reflect/Describe.h"

namespace Corvane {

DESCRIBE(MethodTrigger) {
  type.Field<&MethodTrigger::target>("target");
  type.Field<&MethodTrigger::method>("method");
}

void MethodTrigger::Trigger() {
  if (!std::exchange(inited_, true) && target) found_ = engine::See(*target).type->Find(method);
  const bool isMethod = found_ && found_->kind == engine::Member::Method && found_->parameters.empty() &&
                        found_->visibility == engine::Member::Public;
  if (isMethod && target) found_.Call(target, {});
}

}  // namespace Corvane
