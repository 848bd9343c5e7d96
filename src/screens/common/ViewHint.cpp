#include "screens/common/ViewHint.h"

#include "engine/canvas/RectTransform.h"
#include "engine/scene/SceneObject.h"
#include "ui/framework/T.h"
#include "utility/presentation/SimpleTooltip.h"

void SayAt(const engine::Component& view, std::string_view key, float below) {
  constexpr float kSeconds = 7;
  SimpleTooltip* tooltip = SimpleTooltip::Current();
  if (!tooltip) return;
  const engine::Rect box = engine::RectTransform::Need(view.Owner()).OwnRect();
  tooltip->Show(T::Say(key), view.Owner().ToWorld({box.Center().x, box.yMax() - below, 0}), kSeconds);
}
