/*
 * Reads and writes the desktop's clipboard through SDL while its video part is running, and
 * otherwise a text kept for this run.
 */
#include "engine/platform/Clipboard.h"

#include <SDL.h>

#include "engine/object/Static.h"

namespace engine {
namespace {

struct OwnClipboard {
  std::string text;
};

bool HasDesktop() { return SDL_WasInit(SDL_INIT_VIDEO) != 0; }

}  // namespace

std::string ClipboardText() {
  if (!HasDesktop()) return Static<OwnClipboard>().text;
  char* text = SDL_GetClipboardText();
  std::string copy = text ? text : "";
  // SDL allocated the text, so SDL frees it.
  SDL_free(text);
  return copy;
}

void SetClipboardText(const std::string& text) {
  if (HasDesktop()) {
    SDL_SetClipboardText(text.c_str());
  } else {
    Static<OwnClipboard>().text = text;
  }
}

}  // namespace engine
