#include "screens/common/ViewHint.h"

#include "engine/canvas/RectTransform.h"
#include "engine/scene/SceneObject.h"
#include "ui/framework/T.h"
#include "utility/presentation/SimpleTooltip.h"

void SayAt(const engine::Component& view, std::string_view key, float below) {
  ShowAt(view, T::Say(key), below);
}

void ShowAt(const engine::Component& view, const std::string& text, float below) {
  SimpleTooltip* tooltip = SimpleTooltip::Current();
  if (!tooltip) return;
  const engine::Rect box = engine::RectTransform::Need(view.Owner()).OwnRect();
  tooltip->Show(text, view.Owner().ToWorld({box.Center().x, box.yMax() - below, 0}));
}
