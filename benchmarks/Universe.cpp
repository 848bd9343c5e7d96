// uses: app/start
// The start of all worlds from the save of a late game, beside loading the content and reading the files.
#include "app/world/Universe.h"

#include <cstdio>
#include "app/world/LifecycleHelper.h"
#include "app/world/ResourceProxy.h"
#include "app/world/World.h"
#include "benchmarks/Compare.h"
#include "benchmarks/GameContent.h"
#include "benchmarks/LateGame.h"
#include "engine/content/Content.h"
#include "engine/scene/Runtime.h"
#include "services/persistence/AbstractDataStorage.h"
#include "utility/runtime/Executor.h"

using Corvane::BinaryDataStorage;
using Corvane::Idle::Universe;

namespace {

// Sets up the objects and the universe's content before Initialize, and needs loaded content and a
// live Runtime.
void Start() {
  engine::Spawn("game")->Add<Executor>();
  engine::Spawn("universe")->Add<ResourceProxy>([](ResourceProxy& proxy) {
    proxy.universe = engine::Content::Current().Get<Universe>("worlds/universe");
  });
  Universe::Initialize();
  const auto state = Universe::Instance()->MainWorld()->CurrentState();
  // A main world that isn't operating would mean that only part of the start was timed, so the run
  // is broken off.
  if (state != Corvane::Idle::World::State::Operating) std::abort();
}

}  // namespace

int main() {
  // Declared first and kept to the end: the save written below is what every measured turn reads.
  const EmptySaves saves;
  {
    // Closed at the end of this block, so that each measured turn begins with a Runtime of its own
    // and nothing left over from making the save.
    engine::Runtime runtime;
    LoadContent();
    LateGame::Begin();
    Universe::Instance()->SaveAll();
    LifecycleHelper::SaveAllData();
  }
  AtMost(
      "start of a saved universe", 3,
      [] {
        engine::Runtime runtime;
        LoadContent();
        Start();
      },
      [&saves] {
        engine::Runtime runtime;
        // Both sides load the content, so the ratio shows what building the worlds adds to the
        // bare loading and reading.
        LoadContent();
        for (const char* file : {"data.dat", "main.dat", "event.dat"}) {
          // Asks for the data and not just the storage object, so that the content of the file has
          // to be there.
          Keep(BinaryDataStorage((saves.folder / file).string()).Data());
        }
      });
}
