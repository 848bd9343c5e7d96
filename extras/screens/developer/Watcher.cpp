#include "screens/developer/Watcher.h"

#include "engine/canvas/Pictures.h"
#include "engine/object/Log.h"
#include "engine/reflect/Describe.h"
#include "engine/text/Format.h"

using engine::Pictures;

DESCRIBE(Watcher) { type.Field<&Watcher::fonts>("fonts"); }

void Watcher::OnWake() { seen_ = Pictures::Current().Generation(); }

void Watcher::OnFrame() {
  const std::uint32_t now = Pictures::Current().Generation();
  if (std::exchange(seen_, now) == now) return;
  std::string lines;
  for (const auto& font : fonts) {
    lines += engine::Format("{0}{1}:letters {2}x{2}", lines.empty() ? "" : "\n", font->Name(),
                            engine::Atlas::kSize);
  }
  engine::LogInfo(lines);
  ShouldRepaint();
}
