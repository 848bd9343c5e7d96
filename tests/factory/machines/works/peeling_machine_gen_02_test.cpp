/*
 * Builds a complete halving machine out of simple parts and checks that each log yields two
 * halves, is paid for once, and loses nothing when the works are replaced at random moments. The
 * works create their carriages, cutting board, head, pusher, roller and collector first and then
 * hand over to the base class, which runs them. The floor feeds in PeelingLog packages and counts
 * halves on both sides of the machine, so the tests can compare what has come out with what is
 * still to come.
 */
#include "factory/machines/works/PeelingMachineGen_02.h"

#include <gtest/gtest.h>

#include "engine/base/Random.h"
#include "engine/physics/Collider.h"
#include "engine/physics/Rigidbody.h"
#include "engine/reflect/Describe.h"
#include "factory/machines/works/PeelingLog.h"
#include "factory/machines/works/PeelingMachineCarrier.h"
#include "factory/machines/works/PeelingMachineCuttingBoard.h"
#include "factory/machines/works/PeelingMachinePusher.h"
#include "factory/machines/works/PeelingMachineRoller.h"
#include "factory/machines/works/PeelingMachineRotatingMouth.h"
#include "factory/machines/works/PeelingMachineSawBlade.h"
#include "factory/machines/works/PrimitiveMachineJoint.h"
#include "factory/machines/works/PrimitiveMachineMotor.h"
#include "factory/machines/works/PrimitiveMachinePart.h"
#include "tests/factory/machines/TestFloor.h"
#include "utility/presentation/ColliderIdentifier.h"

using engine::SceneObject;

namespace peeling_machine_gen_02_test {

/// Two carriages one behind the other, with the head over the first; halves roll to the right.
class HalvingWorks : public PeelingMachineGen_02 {
  DESCRIBED(HalvingWorks, PeelingMachineGen_02)

 public:
  void OnInitialize() override {
    Owner().SetActive(true);  // the template of a test sleeps by itself
    carrier = MakeCarriage(0);
    cuttingBoard = Place("board")->Add<PeelingMachineCuttingBoard>([this](PeelingMachineCuttingBoard& one) {
      // The first carriage slides from z = 0 to 3 and this one from 4 to 7, so their ways do not
      // overlap.
      one.carrier = MakeCarriage(4);
      SceneObject* arm = Place("arm");
      // The joint is added before the blade that moves with it, on the same object.
      arm->Add<PrimitiveMachineJoint>();
      one.sawBlade = arm->Add<PeelingMachineSawBlade>([this](PeelingMachineSawBlade& blade) {
        blade.motor = Place("blade")->Add<PrimitiveMachineMotor>();
      });
    });
    SceneObject* head = Place("head");
    head->Add<PrimitiveMachineMotor>();
    rotatingMouth = head->Add<PeelingMachineRotatingMouth>();
    pusher = Place("pusher")->Add<PeelingMachinePusher>([this](PeelingMachinePusher& one) {
      one.joint1 = Place("arm 1")->Add<PrimitiveMachineJoint>();
      one.joint2 = Place("arm 2")->Add<PrimitiveMachineJoint>();
    });
    SceneObject* body = Place("roller");
    body->Add<engine::BoxCollider>()->isTrigger = true;
    body->Add<engine::Rigidbody>()->useGravity = false;
    roller = body->Add<PeelingMachineRoller>();
    SceneObject* collector = Place("collector");
    collector->SetLocalPosition({3, 0, 0});
    collector->Add<engine::BoxCollider>()->isTrigger = true;
    // The roller rolls to the right until it meets the collider with id 1, so this id must match
    // the one it looks for.
    collector->Add<Tavomir::ColliderIdentifier>()->id = 1;
    // The base class comes last because it works with the members set above, which would still be
    // unset if it ran first.
    PeelingMachineGen_02::OnInitialize();
  }

 private:
  SceneObject* Place(const char* name) const { return engine::Spawn(name, &Owner()); }
  PeelingMachineCarrier* MakeCarriage(float z) const {
    SceneObject* object = Place("carriage");
    object->Add<PrimitiveMachinePart>([z](PrimitiveMachinePart& slide) {
      slide.startPoint = {0, 0, z};
      slide.endPoint = {0, 0, z + 3};
    });
    return object->Add<PeelingMachineCarrier>([this](PeelingMachineCarrier& one) {
      // Each carriage gets a gear of its own, so one can run or stop without the other.
      one.gears = {Place("gear")->Add<PrimitiveMachineMotor>(
          [](PrimitiveMachineMotor& gear) { gear.rotationSpeed = 360; })};
      one.gearRadius = 0.3f;
    });
  }
};
DESCRIBE(HalvingWorks) {}

struct HalvingFloor : TestFloor {
  HalvingFloor() {
    peeler->inputPackageMapping = AddKind<PeelingLog>();
    Start();
    Place<HalvingWorks>(*peeler);
  }
  int Halves() const { return static_cast<int>(dst->Packages().size()); }
  // Counts the halves still to be delivered: 2 for a waiting log, and 1 or 2 for a log in the
  // machine. Three waiting logs and one whose first half has left give 3 * 2 + 1 = 7.
  int HalvesLeft() const {
    int sum = 2 * static_cast<int>(src->Packages().size());
    for (const IPackage* log : Processor().Packages()) {
      // The cast to a reference throws if some other kind of package is in the machine, so a wrong
      // input fails the test at once.
      const float progress = dynamic_cast<const PeelingLog&>(*log).Progress();
      // The exact comparison of floats relies on the log holding this very constant, and not a
      // value computed close to it.
      sum += progress == PeelingLog::kHalfHasLeft ? 1 : 2;
    }
    return sum;
  }
};

}  // namespace peeling_machine_gen_02_test

using peeling_machine_gen_02_test::HalvingFloor;

TEST(PeelingMachineGen_02, MakesTwoHalvesOfEachLogAndIsPaidOnce) {
  HalvingFloor game;
  game.Run(30);  // its carriage comes back empty
  const double gold = game.main->Gold();
  game.Deliver(1);
  game.Run(30);
  EXPECT_EQ(game.Halves(), 2);
  // One log sets the measure. Two more bring six halves but three times the pay, so payment goes
  // by the log and not by the half.
  const double paid = game.main->Gold() - gold;
  EXPECT_GT(paid, 0);
  game.Deliver(2);
  game.Run(60);
  EXPECT_EQ(game.Halves(), 6);
  EXPECT_DOUBLE_EQ(game.main->Gold() - gold, 3 * paid);
}

TEST(PeelingMachineGen_02, MakesOnlyTheOtherHalfOfALogWhenItIsInterrupted) {
  HalvingFloor game;
  game.peeler->capacity = 2;
  // Room for 40 is just enough for the two halves of each of 20 logs, so a full output storage
  // never holds the machine up.
  game.peeler->outputStorage->capacity = 40;
  game.Deliver(20);
  // A fixed seed gives the same pauses in each run, and the message below names the round that
  // failed.
  engine::Random random(3);
  for (int i = 0; i < 200; ++i) {
    game.Run(random.Range(0.0f, 12.0f));
    game.peeler->OnEvolve();
    // A half that left before the interruption is in the output already, so its log may count for
    // just one more. Starting that log afresh would raise the sum to 41, and dropping it would
    // lower the sum.
    ASSERT_EQ(game.Halves() + game.HalvesLeft(), 40) << "after " << i;
  }
  // This gives the machine undisturbed time to finish whatever the last replacement left behind.
  game.Run(300);
  EXPECT_EQ(game.Halves(), 40);
}
