#include "engine/platform/MessageBox.h"

#include <SDL.h>

#include <vector>

#include "engine/platform/Window.h"

namespace engine {
namespace {

constexpr int kEnd = 0, kTryAgain = 1;

/// The box breaks no lines itself.
std::string Wrap(std::string text) {
  constexpr std::size_t kWidth = 64;
  std::size_t line = 0, blank = 0;  // where this one begins, and where it could end
  for (std::size_t i = 0; i < text.size(); ++i) {
    if (text[i] == '\n') line = i + 1;
    if (text[i] == ' ') blank = i;
    if (i < line + kWidth || blank <= line) continue;
    text[blank] = '\n';
    line = blank + 1;
  }
  return text;
}

int Ask(const std::string& message, const std::vector<SDL_MessageBoxButtonData>& buttons) {
  if (!Window::IsPossible()) return kEnd;
  const std::string text = Wrap(message);
  const SDL_MessageBoxData box{SDL_MESSAGEBOX_WARNING,           nullptr,        "Timbrex", text.c_str(),
                               static_cast<int>(buttons.size()), buttons.data(), nullptr};
  int pressed = kEnd;
  return SDL_ShowMessageBox(&box, &pressed) == 0 ? pressed : kEnd;
}

}  // namespace

void ShowMessage(const std::string& text) {
  Ask(text,
      {{SDL_MESSAGEBOX_BUTTON_RETURNKEY_DEFAULT | SDL_MESSAGEBOX_BUTTON_ESCAPEKEY_DEFAULT, kEnd, "OK"}});
}

bool AskToTryAgain(const std::string& text) {
  return Ask(text, {{SDL_MESSAGEBOX_BUTTON_ESCAPEKEY_DEFAULT, kEnd, "End"},
                    {SDL_MESSAGEBOX_BUTTON_RETURNKEY_DEFAULT, kTryAgain, "Try again"}}) == kTryAgain;
}

}  // namespace engine
