#pragma once

namespace engine {
class Texture;
}

namespace ClipboardUtils {

/// The game itself copies no pictures: it only says so.
void CopyImage(const engine::Texture* texture);

}  // namespace ClipboardUtils
