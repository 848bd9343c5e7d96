// uses: app/world app/start motion/components engine/audio engine/physics
#include "app/world/Universe.h"

#include <stdlib.h>

#include <cstdio>
#include <filesystem>

#include "app/world/LifecycleHelper.h"
#include "app/world/ResourceProxy.h"
#include "app/world/World.h"
#include "benchmarks/Compare.h"
#include "engine/content/Content.h"
#include "engine/object/Log.h"
#include "engine/platform/Files.h"
#include "engine/scene/Runtime.h"
#include "services/persistence/AbstractDataStorage.h"
#include "utility/runtime/Executor.h"

using Corvane::BinaryDataStorage;
using Corvane::Idle::Universe;

namespace {

void Start() {
  engine::Spawn("game")->Add<Executor>();
  engine::Spawn("universe")->Add<ResourceProxy>([](ResourceProxy& proxy) {
    proxy.universe = engine::Content::Current().Get<Universe>("worlds/universe");
  });
  Universe::Initialize();
  const auto state = Universe::Instance()->MainWorld()->CurrentState();
  if (state != Corvane::Idle::World::State::Operating) std::abort();
}

}  // namespace

int main() {
  std::string name = (std::filesystem::temp_directory_path() / "timbrex-bench-XXXXXX").string();
  const std::filesystem::path folder = mkdtemp(name.data());
  engine::SetDataFolder(folder);
  engine::SetLogSink([](const engine::LogLine&) {});
  {
    engine::Runtime runtime;
    engine::Content::Current().Load(CONTENT_FOLDER);
    Start();
    Universe::Instance()->SaveAll();
    LifecycleHelper::SaveAllData();
  }
  AtMost(
      "start of a saved universe", 3,
      [] {
        engine::Runtime runtime;
        engine::Content::Current().Load(CONTENT_FOLDER);
        Start();
      },
      [&folder] {
        engine::Runtime runtime;
        engine::Content::Current().Load(CONTENT_FOLDER);
        for (const char* file : {"data.dat", "main.dat", "event.dat"}) {
          Keep(BinaryDataStorage((folder / file).string()).Data());
        }
      });
  std::filesystem::remove_all(folder);
}
