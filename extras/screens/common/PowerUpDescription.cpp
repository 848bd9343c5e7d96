#include "screens/common/PowerUpDescription.h"

#include "engine/canvas/Text.h"
#include "engine/reflect/Describe.h"
#include "engine/scene/SceneObject.h"
#include "engine/text/Format.h"

namespace Corvane::Idle {

DESCRIBE(PowerUpDescription) {
  type.Field<&PowerUpDescription::name>("name");
  type.Field<&PowerUpDescription::intermediate>("intermediate");
  type.Field<&PowerUpDescription::second>("second");
  type.Field<&PowerUpDescription::factor>("factor");
  type.Property<&PowerUpDescription::Name, &PowerUpDescription::SetName>("Name");
  type.Property<&PowerUpDescription::Second, &PowerUpDescription::SetSecond>("Second");
  type.Property<&PowerUpDescription::Factor, &PowerUpDescription::SetFactor>("Factor");
}

void PowerUpDescription::Show() const {
  auto* text = Owner().Get<engine::Text>();
  if (!text) return;
  const int hours = second / 3600, minutes = second / 60 % 60, seconds = second % 60;
  std::string time;
  if (hours != 0) time = engine::Format("{0}h", hours);
  if (hours != 0 || minutes != 0) time += engine::Format("{0}m", minutes);
  if (seconds != 0) time += engine::Format("{0}s", seconds);
  text->SetText(
      engine::Format("x{0}{1} {2} {3}", factor, name.empty() ? name : " " + name, intermediate, time));
}

}  // namespace Corvane::Idle
