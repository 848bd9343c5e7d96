#include "app/start/Game.h"

#include <cstdio>
#include <random>

#include "app/start/Figures.h"
#include "app/start/Options.h"
#include "engine/platform/Files.h"
#include "engine/scene/Runtime.h"

namespace {

constexpr float kFrame = 1 / 60.0f;

/// Plays without a window, as fast as it goes.
void PlayHeadless(engine::Runtime& runtime, double seconds) {
  Figures& figures = Figures::Current();
  const double& now = engine::Time().realNow;
  double nextLine = 60;
  while (now + kFrame / 2 < seconds && !runtime.IsQuitting()) {
    runtime.Frame(kFrame);
    if (now + kFrame / 2 < nextLine) continue;
    std::puts(figures.Line().c_str());
    nextLine += 60;
  }
}

}  // namespace

int RunGame(const Options& options) {
  if (!options.dataFolder.empty()) engine::SetDataFolder(options.dataFolder);
  engine::Runtime runtime(options.seed ? options.seed : std::random_device()());
  Figures::Current().Add("time", [] { return engine::Time().realNow; });
  if (!options.headless) {
    std::fputs("There is no display here. `./run --headless --seconds 600` plays without one.\n", stderr);
    return 1;
  }
  PlayHeadless(runtime, options.seconds);
  return 0;
}
