#include "utility/interface/DragArea.h"

#include <algorithm>

#include "engine/platform/Screen.h"
#include "engine/reflect/Describe.h"
#include "engine/time/FrameTime.h"

namespace ElbrinExtra {

DESCRIBE(DragArea) { type.Field<&DragArea::onDrag>("onDrag"); }

void DragArea::OnDrag(const engine::PointerEvent& event) {
  const engine::Screen& screen = engine::Screen::Current();
  const float side = static_cast<float>(std::min(screen.width, screen.height)),
              seconds = engine::Time().delta;
  if (seconds > 0 && side > 0) onDrag(event.delta / side / seconds);
}

}  // namespace ElbrinExtra
