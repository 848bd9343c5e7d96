/*
 * Compares the screen with the last one seen on each frame; on a difference it updates the
 * canvases first, so that handlers measure rectangles already laid out.
 */
#include "ui/framework/ResolutionWatcher.h"

#include "engine/canvas/Canvas.h"
#include "engine/reflect/Describe.h"
#include "engine/scene/Scenes.h"
#include "ui/framework/IResolutionChangedHandler.h"

DESCRIBE(ResolutionWatcher) {}

void ResolutionWatcher::OnFrame() {
  const engine::Screen& now = engine::Screen::Current();
  if (seen_ == now) return;
  seen_ = now;
  engine::Canvas::UpdateAll();
  for (IResolutionChangedHandler* handler : engine::Scenes::Current().FindAll<IResolutionChangedHandler>()) {
    handler->ApplyNewResolution();
  }
}
