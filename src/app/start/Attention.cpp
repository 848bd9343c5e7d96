#include "app/start/Attention.h"

#include <utility>

#include "engine/input/Input.h"
#include "engine/render/Camera.h"
#include "engine/render/RenderWorld.h"
#include "engine/time/FrameTime.h"
#include "ui/framework/sheets/SheetController.h"

using namespace Corvane;

namespace {
constexpr double kAttention = 4;     // seconds
constexpr float kVisible = 0.0002f;  // of the screen: what moves less still stands
}  // namespace

Attention::Attention() { Popup::Happened().Set<&Attention::OnPopup>(this); }

void Attention::OnPopup(Popup& /*popup*/, Popup::Moment /*moment*/) { isDrawn_ = true; }

bool Attention::Lasts() {
  FollowTouches();
  FollowSheets();
  FollowCameras();
  const double now = engine::Time().realNow;
  if (std::exchange(isDrawn_, false)) since_ = now;
  return now - since_ < kAttention;
}

void Attention::FollowTouches() {
  const engine::Input& input = engine::Input::Current();
  isDrawn_ |= std::exchange(pointer_, input.Pointer()) != input.Pointer() || !input.Fingers().empty() ||
              input.Wheel() != glm::vec2(0) || !input.Typed().empty();
}

void Attention::FollowSheets() {
  const SheetController* sheets = SheetController::Instance();
  const SheetDynamic* sheet = sheets ? sheets->CurrentSheet() : nullptr;
  const auto shown = sheet ? sheet->Data : nullptr;
  isDrawn_ |= std::exchange(sheet_, shown) != shown;
}

void Attention::FollowCameras() {
  glm::mat4 view(0);  // of all that draw on the screen: when one moves, so does the sum
  for (const engine::Camera* camera : engine::RenderWorld::Current().cameras) {
    if (!camera->target) view += camera->GetView().ToClip();
  }
  float moved = 0;
  for (int i = 0; i < 16; ++i) moved = std::max(moved, std::abs(view[i / 4][i % 4] - view_[i / 4][i % 4]));
  if (moved < kVisible) return;
  view_ = view;
  isDrawn_ = true;
}
