// uses: app/start
#include "app/view/FXController.h"
#include "app/world/ResourceProxy.h"
#include "app/world/Universe.h"
#include "app/world/UniverseController.h"
#include "app/world/World.h"
#include "benchmarks/Compare.h"
#include "benchmarks/GameContent.h"
#include "engine/content/Content.h"
#include "engine/render/ParticleSystem.h"
#include "engine/scene/Runtime.h"
#include "factory/logistics/APackage.h"
#include "factory/logistics/CommonStorage.h"
#include "factory/logistics/PackageData.h"
#include "factory/logistics/PackageFactory.h"
#include "factory/logistics/StackStorageData.h"
#include "factory/machines/IndoorManager.h"
#include "factory/machines/MachineData.h"
#include "utility/runtime/Executor.h"

using Corvane::Idle::Universe;

namespace {

constexpr float kFrame = 1 / 60.0f;

/// A storage at which a hundred requesters stand: each takes the top package and puts it back.
struct Queue : engine::Object {
  explicit Queue(int stored) {
    auto* data = engine::Content::Current().Make<StackStorageData>();
    data->capacity = 1e6f;
    for (int i = 0; i < stored; ++i) {
      const auto record = engine::Make<PackageData>();
      record->SetViewType(&engine::TypeOf<Log>());
      data->Push(record);
    }
    storage = engine::Spawn("storage")->Add<CommonStorage>();
    storage->Setup(data);
  }
  void Serve() {
    for (int i = 0; i < 100; ++i) {
      auto request = engine::Make<PopRequest>();
      request->onPopReady = {this, [this, own = request.get()](IPackage*) {
                               storage->Push(*storage->Pop());
                               own->OnCompleted();
                             }};
      if (storage->CanRequest(StorageAction::Pop)) storage->Request(request);
    }
    engine::FreeTheDead();
  }
  CommonStorage* storage;
};

}  // namespace

int main() {
  const EmptySaves saves;
  engine::Runtime runtime;
  LoadContent();
  engine::Spawn("game")->Add<Executor>();
  engine::Spawn("universe")->Add<ResourceProxy>([](ResourceProxy& proxy) {
    proxy.universe = engine::Content::Current().Get<Universe>("worlds/universe");
  });
  engine::Spawn("scenes")->Add<UniverseController>();
  while (!Universe::Instance()->Current()) runtime.Frame(kFrame);

  Queue few(10), many(10000);
  AtMost(
      "100 requests, 10000 packages to 10", 1.5, [&] { many.Serve(); }, [&] { few.Serve(); });

  engine::Spawn("effects")->Add<FXController>([](FXController& effects) {
    effects.cashTemplate = &engine::Content::Current().Get<engine::ParticleSystem>("effects/cash")->Owner();
  });
  for (MachineData* machine : Universe::Instance()->Current()->IndoorManager()->AllMachines()) {
    machine->Unlock(true);
  }
  const auto playMinute = [&runtime] {
    for (int i = 0; i < 3600; ++i) runtime.Frame(kFrame);
  };
  playMinute();
  if (Universe::Instance()->Current()->Gold() < 1000) std::abort();  // nobody works
  const double seconds = compare::Measure(playMinute, 10);
  std::printf("%-40s", "a minute of the factory, to playing it");
  compare::PrintTime(seconds);
  compare::PrintTime(60);
  std::printf("%9.0f  >= %-5d %s\n", 60 / seconds, 300, 60 / seconds >= 300 ? "ok" : "short");
}
