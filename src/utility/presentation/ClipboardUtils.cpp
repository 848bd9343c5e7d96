#include "utility/presentation/ClipboardUtils.h"

#include "engine/object/Log.h"

void ClipboardUtils::CopyImage(const engine::Texture* /*texture*/) {
  engine::LogInfo("Only works in Editor");
}
