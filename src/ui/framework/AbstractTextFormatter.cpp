#include "ui/framework/AbstractTextFormatter.h"

#include "engine/reflect/Describe.h"
#include "engine/scene/SceneObject.h"
#include "ui/framework/Formatter.h"
#include "utility/runtime/Logger.h"

namespace Corvane {

DESCRIBE(AbstractTextFormatter) {
  type.Field<&AbstractTextFormatter::target>("target");
  type.Property<&AbstractTextFormatter::Text>("Text");
  type.Method<&AbstractTextFormatter::TriggerChanged>("TriggerChanged");
  type.Method<&AbstractTextFormatter::Format>("Format");
}

void AbstractTextFormatter::TriggerChanged() {
  if (!std::exchange(initialized_, true)) target.Setup();
  if (target.IsValid()) {
    target.SetValue(Text());
  } else {
    Logger::Error<Formatter>(&Owner(), "Target is not valid (gameObject={0})", Name());
  }
}

}  // namespace Corvane
