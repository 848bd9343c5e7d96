/*
 * Runs a HumanMachineHelper within small works of two people, a carrier and a bench, and checks
 * that logs go through one after another and that none is lost when the works are replaced. A
 * package event brings a log to the bench, the next update that sees it processed sends it on to
 * the outlet, and the output event sends the people back to the inlet. The floor supplies the
 * storages on both sides, so a test can count logs before, in and after the machine.
 */
#include "factory/machines/works/HumanMachineHelper.h"

#include <gtest/gtest.h>

#include "engine/base/Random.h"
#include "engine/reflect/Describe.h"
#include "factory/machines/works/LogCarrier.h"
#include "factory/machines/works/MachineWorker.h"
#include "factory/machines/works/PeelingLog.h"
#include "factory/machines/works/WorkingBase.h"
#include "motion/components/BySpeedMovement.h"
#include "tests/Near.h"
#include "tests/factory/machines/TestFloor.h"

using engine::SceneObject;

namespace human_machine_helper_test {

class Sawyer : public MachineWorker {
  DESCRIBED(Sawyer, MachineWorker)

 public:
  // The count is the signal that a log has reached the bench: OnUpdate compares it with the number
  // already carried on.
  void Process(float) override { ++logs; }
  int logs = 0;
};
DESCRIBE(Sawyer) {}

/// Two people, a bench two metres from the input, and no work: each log is carried on at once.
class LogWorks : public MachineGeneration, public IHumanMachineGenGetters {
  DESCRIBED(LogWorks, MachineGeneration)

 public:
  void OnInitialize() override {
    Owner().SetActive(true);  // the template of a test sleeps by itself
    const auto place = [this](const char* name, glm::vec3 position) {
      SceneObject* object = engine::Spawn(name, &Owner());
      object->SetLocalPosition(position);
      return object;
    };
    inport = place("in", {0, 0, 0});
    outport = place("out", {0, 0, 4});
    bench = place("bench", {0, 1, 2})->Add<WorkingBase>();
    SceneObject* moved = place("carrier", {});
    moved->Add<Tavomir::BySpeedMovement>();
    carrier = moved->Add<::LogCarrier>([&](::LogCarrier& one) {
      one.logEnd1 = engine::Spawn("end 1", moved);
      one.logEnd2 = engine::Spawn("end 2", moved);
      // The ends lie 1.5 to either side, where the two people also start. With the carrier at the
      // bench, z = 2, the people are therefore expected at (1.5, 0, 2) and (-1.5, 0, 2).
      one.logEnd1->SetLocalPosition({1.5f, 0, 0});
      one.logEnd2->SetLocalPosition({-1.5f, 0, 0});
    });
    for (int i = 0; i < 2; ++i) {
      SceneObject* object = place("sawyer", {i ? -1.5f : 1.5f, 0, 0});
      object->Add<Tavomir::BySpeedMovement>();
      people[static_cast<std::size_t>(i)] = object->Add<Sawyer>([&](Sawyer& one) { one.id = i; });
    }
    // Setup comes last because the getters handed to it dereference inport and carrier, which are
    // null until the lines above have run.
    helper.Setup(*this, *this);
  }
  void OnUpdate(float) override {
    helper.Update();
    // For the first log the count becomes 1 while carried is 0, so the log moves on and carried
    // becomes 1. Later updates then return here until the second log makes the count 2.
    if (people[0]->logs == carried) return;
    ++carried;
    EXPECT_TRUE(Near(helper.CurrentPackage->Owner().Position(), bench->Owner().Position()));
    EXPECT_TRUE(Near(people[0]->Owner().Position(), {1.5f, 0, 2}));
    EXPECT_TRUE(Near(people[1]->Owner().Position(), {-1.5f, 0, 2}));
    helper.BringToDst(*outport);
  }
  void OnPackageInput(IPackage& package, std::int32_t) override { helper.BringIntoWork(package, *bench); }
  void OnPackageOutput(std::int32_t) override {
    helper.OnPackageOutput();
    helper.MoveToSrc();
  }
  void RevertPackages() override {
    MachineGeneration::RevertPackages();
    helper.RevertPackages();
  }

  std::array<MachineWorker*, 2> Workers() const override { return {people[0], people[1]}; }
  SceneObject& Inport() const override { return *inport; }
  ::LogCarrier& LogCarrier() const override { return *carrier; }
  IMachineIO& MachineIO() const override { return *machineIO_; }
  void PushOutput(IPackage& package, std::int32_t id) override { RequestDstStorage(package, id); }

  HumanMachineHelper helper;
  SceneObject *inport = nullptr, *outport = nullptr;
  WorkingBase* bench = nullptr;
  ::LogCarrier* carrier = nullptr;
  std::array<Sawyer*, 2> people{};
  int carried = 0;
};
DESCRIBE(LogWorks) {}

struct HelperFloor : TestFloor {
  HelperFloor() {
    peeler->inputPackageMapping = AddKind<PeelingLog>();
    Start();
    Place<LogWorks>(*peeler);
  }
  std::size_t Boards() const { return dst->Packages().size(); }
};

}  // namespace human_machine_helper_test

using human_machine_helper_test::HelperFloor;
using human_machine_helper_test::LogWorks;

TEST(HumanMachineHelper, CarriesOneLogAfterAnother) {
  HelperFloor game;
  game.Deliver(3);
  game.Run(0.3);
  // One of the three logs has been taken, so 3 - 1 = 2 remain although the machine has had time to
  // ask for more.
  EXPECT_EQ(game.src->Packages().size(), 2u) << "the next one waits until both are back";
  game.Run(60);
  EXPECT_EQ(game.Boards(), 3u);
  EXPECT_EQ(game.Works<LogWorks>().carried, 3);
  EXPECT_TRUE(game.Processor().Packages().empty());
  const auto& people = game.Works<LogWorks>().people;
  EXPECT_TRUE(Near(people[0]->Owner().Position(), {1.5f, 0, 0}, 1e-3f));
  // The first person stands at x = 1.5 and looks along -x, towards the partner at x = -1.5.
  EXPECT_TRUE(Near(people[0]->Owner().Forward(), {-1, 0, 0}, 1e-3f));
  EXPECT_TRUE(Near(people[1]->Owner().Position(), {-1.5f, 0, 0}, 1e-3f));
}

TEST(HumanMachineHelper, LosesNoLogWhenItsWorksAreReplaced) {
  HelperFloor game;
  game.Deliver(5);
  // The fixed seed makes a failing series of pauses repeatable.
  engine::Random random(3);
  for (int i = 0; i < 200; ++i) {
    game.Run(random.Range(0.0f, 4.0f));
    game.peeler->OnEvolve();
    // A log is in the input storage, in the machine or in the output storage, so the sum must stay
    // 5 at whatever point of the walk the works were replaced.
    ASSERT_EQ(game.src->Packages().size() + game.Processor().Packages().size() + game.Boards(), 5u);
  }
  // Nothing interrupts the works any more, so the logs still under way can all come through.
  game.Run(100);
  EXPECT_EQ(game.Boards(), 5u);
}
