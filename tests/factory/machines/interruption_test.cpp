#include <gtest/gtest.h>

#include "app/world/WorldStatistics.h"
#include "engine/base/Random.h"
#include "engine/reflect/Describe.h"
#include "factory/logistics/HumanTransporter.h"
#include "factory/logistics/InstantMultiTransporter.h"
#include "factory/logistics/QuickStackStorage.h"
#include "factory/logistics/StoragePack.h"
#include "factory/logistics/TransporterData.h"
#include "factory/machines/IMachineIO.h"
#include "motion/SimpleMover.h"
#include "motion/components/WorkerCommon.h"
#include "services/persistence/PersistentData.h"
#include "tests/factory/machines/TestFloor.h"

/// Works that need half a second for each log.
class QuickWorks : public MachineGeneration {
  DESCRIBED(QuickWorks, MachineGeneration)

 public:
  void OnInitialize() override {}
  void OnUpdate(float deltaTime) override {
    time_ += deltaTime;
    if (!log_ && !isWaiting_ && machineIO_->ShouldRequestInput()) {
      isWaiting_ = true;
      RequestSrcStorage(0);
    } else if (log_ && !board_ && time_ >= 0.5f) {
      board_ = machineIO_->SpawnOutputPackage();
      RequestDstStorage(*board_, 0);
    }
  }
  void OnPackageInput(IPackage& package, std::int32_t /*requestId*/) override {
    log_ = &package;
    isWaiting_ = false;
    time_ = 0;
  }
  void OnPackageOutput(std::int32_t /*requestId*/) override {
    board_ = nullptr;
    machineIO_->RemoveLast(true, *std::exchange(log_, nullptr));
  }
  void RevertPackages() override {
    MachineGeneration::RevertPackages();
    if (board_) std::exchange(board_, nullptr)->DoDestroy();
    log_ = nullptr;
  }

 private:
  IPackage *log_ = nullptr, *board_ = nullptr;
  bool isWaiting_ = false;
  float time_ = 0;  // with this log
};
DESCRIBE(QuickWorks) {}

namespace {

/// Twenty logs go round: by air from a yard to a machine, on somebody's shoulders to a pile, and back by air.
class Round : public TestFloor {
 public:
  Round() {
    peeler->generations = {MakeWorks<QuickWorks>()};
    peeler->inputStorage->capacity = peeler->outputStorage->capacity = 3;
    for (StackStorageData* one : {yard, pile, load}) indoor->rawStorageGroup->storageDatas.emplace_back(one);
    yard->capacity = 30;
    load->capacity = 2;
    Start();
    for (int i = 0; i < 20; ++i) yard->Push(MakeLog());
    Build();
  }

  /// The game ends, and what was saved at that moment begins anew.
  void Restart() {
    Corvane::PersistentData save;
    indoor->SavePersistentData(save);
    for (engine::SceneObject* object : {std::exchange(visual, nullptr), &src->Owner(), &dst->Owner(), floor_})
      Destroy(object);
    indoor->BeforeRedata();
    indoor->RedataReset();
    indoor->LoadPersistentData(save);
    indoor->AfterRedata();
    Build();
  }

  std::size_t CountLogs() const {
    std::size_t count = peeler->Packages().size();
    for (const StackStorageData* one :
         {yard, pile, load, peeler->inputStorage.Get(), peeler->outputStorage.Get()}) {
      count += one->Packages().size();
    }
    return count;
  }

 private:
  void Build() {
    Place(*peeler);
    floor_ = engine::Spawn("floor");
    CommonStorage *from = Show(yard), *to = Show(pile);
    Fly(from, src);
    Fly(to, from);
    engine::SceneObject* porter = engine::Spawn("porter", floor_);
    porter->Add<ElbrinExtra::Pathing::SimpleMover>();
    porter->Add<WorkerCommon>();
    porter->Add<QuickStackStorage>();
    porter
        ->Add<HumanTransporter>([&](HumanTransporter& one) {
          one.srcPack = Pack(dst);
          one.dstPack = Pack(to);
        })
        ->Setup(load);
  }
  CommonStorage* Show(StackStorageData* data) const {
    auto* storage = engine::Spawn("storage", floor_)->Add<CommonStorage>();
    storage->Setup(data);
    return storage;
  }
  StoragePack* Pack(AStorage* storage) const {
    return engine::Spawn("pack", floor_)->Add<StoragePack>([=](StoragePack& one) {
      one.objects = {storage};
    });
  }
  void Fly(AStorage* from, AStorage* to) const {
    engine::Spawn("transporter", floor_)->Add<InstantMultiTransporter>([&](InstantMultiTransporter& one) {
      one.flyDuration = 0.3f;
      one.srcPack = Pack(from);
      one.dstPack = Pack(to);
    });
  }

  StackStorageData *yard = Make<StackStorageData>(), *pile = Make<StackStorageData>(),
                   *load = Make<SimpleTransporterData>();
  engine::SceneObject* floor_ = nullptr;
};

}  // namespace

TEST(Goods, AreNeitherLostNorDoubledHoweverOftenTheGameEnds) {
  Round game;
  engine::Random random;
  for (int i = 0; i < 1000; ++i) {
    for (int frames = random.Range(0, 30); frames > 0; --frames) game.Step(0.1f);
    game.Restart();
    ASSERT_EQ(game.CountLogs(), 20u) << "after " << i << " ends";
  }
  EXPECT_GT(game.main->Statistics()->TotalPackageProduced(), 500);
}
