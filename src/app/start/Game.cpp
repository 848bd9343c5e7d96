#include "app/start/Game.h"

#include <cstdio>
#include <random>

#include "app/start/Figures.h"
#include "app/start/GameWindow.h"
#include "app/start/HeadlessGame.h"
#include "app/start/Options.h"
#include "engine/content/Content.h"
#include "engine/platform/Files.h"
#include "engine/platform/OffscreenContext.h"
#include "engine/platform/Screen.h"
#include "engine/render/RenderWorld.h"
#include "engine/scene/Runtime.h"

namespace {

/// False, with a line for each of them, when there are mistakes in it.
bool LoadContent(const std::string& folder) {
  engine::Content& content = engine::Content::Current();
  if (content.Load(folder)) return true;
  for (const std::string& error : content.Errors()) std::fprintf(stderr, "%s\n", error.c_str());
  return false;
}

/// What the screen shows now, or would show.
bool WritePicture(const std::string& file) {
  engine::OffscreenContext context;
  engine::Device device;
  const engine::Screen& size = engine::Screen::Current();
  const auto screen = engine::Make<engine::Texture>(size.width, size.height);
  device.screen = screen;
  device.Draw(engine::RenderWorld::Current().SeeAll());
  return engine::WriteFile(file, engine::EncodePng(*screen));
}

}  // namespace

int RunGame(const Options& options, const std::string& contentFolder) {
  if (!options.dataFolder.empty()) engine::SetDataFolder(options.dataFolder);
  engine::Runtime runtime(options.seed ? options.seed : std::random_device()());
  Figures::Current().Add("time", [] { return engine::Time().realNow; });
  if (!options.headless && !engine::Window::IsPossible()) {
    std::fputs("There is no display here. `./run --headless --seconds 600` plays without one.\n", stderr);
    return 1;
  }
  if (!LoadContent(contentFolder)) return 1;
  if (options.headless) {
    if (options.width > 0) engine::Screen::Current() = {options.width, options.height};
    HeadlessGame(options.clock, options.secondsLater).Play(options.seconds);
  } else {
    GameWindow({options.width, options.height}).Play();
  }
  return options.picture.empty() || WritePicture(options.picture) ? 0 : 1;
}
