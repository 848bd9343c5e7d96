#include "app/start/Game.h"

#include <cstdio>
#include <random>
#include <stdexcept>

#include "app/start/Figures.h"
#include "app/start/GameWindow.h"
#include "app/start/HeadlessGame.h"
#include "app/start/OpenSaves.h"
#include "app/start/Options.h"
#include "app/world/Settings.h"
#include "engine/content/Content.h"
#include "engine/object/Log.h"
#include "engine/platform/EndSignal.h"
#include "engine/platform/Files.h"
#include "engine/platform/FolderLock.h"
#include "engine/platform/OffscreenContext.h"
#include "engine/platform/SaveFolder.h"
#include "engine/platform/Screen.h"
#include "engine/render/RenderWorld.h"
#include "engine/scene/Runtime.h"
#include "engine/text/Format.h"
#include "engine/time/Clock.h"
#include "screens/general/SmtpHelper.h"
#include "services/persistence/server/Api.h"
#include "utility/presentation/DebugCanvas.h"

namespace {

/// Throws with a line for each mistake in it.
void LoadContent(const std::string& folder) {
  engine::Content& content = engine::Content::Current();
  if (content.Load(folder)) return;
  std::string all;
  for (const std::string& error : content.Errors()) all += (all.empty() ? "" : "\n") + error;
  throw std::runtime_error(all);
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
  engine::SetLogVerbose(options.verbose);
  if (!options.dataFolder.empty()) engine::SetDataFolder(options.dataFolder);
  engine::LogInfo(engine::Format("Timbrex {0}, data in {1}, {2} UTC", Corvane::Settings::VersionString(),
                                 engine::DataFolder().string(),
                                 engine::ToText(engine::Clock::Current().UtcNow(), "yyyy-MM-dd HH:mm:ss")));
  const engine::FolderLock lock(engine::DataFolder());
  if (lock.IsTaken()) {
    throw std::runtime_error(
        "Timbrex is already running. Two games can't play on the same saves, which are in " +
        engine::DataFolder().string() + ".");
  }
  engine::HearEndSignals();
  engine::Runtime runtime(options.seed ? options.seed : std::random_device()());
  ElbrinExtra::DebugUtils::SetIsDeveloper(options.developer);
  if (!options.server.empty()) Corvane::Server::Api::URL() = options.server;
  Figures::Current().Add("time", [] { return engine::Time().realNow; });
  if (!options.mailFile.empty()) SmtpHelper::ReadSettings(options.mailFile);
  if (!options.headless && !engine::Window::IsPossible()) {
    std::fputs("There is no display here. `./run --headless --seconds 600` plays without one.\n", stderr);
    return 1;
  }
  LoadContent(contentFolder);
  OpenSaves();
  if (options.headless) {
    if (options.width > 0) engine::Screen::Current() = {options.width, options.height};
    HeadlessGame(options.clock, options.secondsLater).Play(options.seconds);
  } else {
    GameWindow({options.width, options.height}).Play();
  }
  const bool isSaved = engine::SaveFolder::Current().Failure().empty();
  return isSaved && (options.picture.empty() || WritePicture(options.picture)) ? 0 : 1;
}
