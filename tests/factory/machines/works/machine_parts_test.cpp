/*
 * Tries the moving parts of the machines one by one: slides and joints that run between 0 and 1,
 * the carriage, blade, pusher and roller built on them or on colliders, and the saw with the trace
 * it leaves. Most tests start a move with a callback, advance the runtime to just before and just
 * after the expected end, and check both the callback and the final position. One test loads short
 * YAML texts instead and looks for the mistake reported for each.
 */
#include <gtest/gtest.h>

#include "engine/base/Vectors.h"
#include "engine/content/Content.h"
#include "engine/physics/Collider.h"
#include "engine/physics/Rigidbody.h"
#include "engine/render/LineRenderer.h"
#include "engine/render/MeshRenderer.h"
#include "factory/machines/works/CuttingTrace.h"
#include "factory/machines/works/PeelingLog.h"
#include "factory/machines/works/PeelingMachineCarrier.h"
#include "factory/machines/works/PeelingMachinePusher.h"
#include "factory/machines/works/PeelingMachineRoller.h"
#include "factory/machines/works/PeelingMachineRotatingMouth.h"
#include "factory/machines/works/PeelingMachineSawBlade.h"
#include "factory/machines/works/PrimitiveMachineJoint.h"
#include "factory/machines/works/PrimitiveMachineMotor.h"
#include "factory/machines/works/PrimitiveMachinePart.h"
#include "factory/machines/works/Saw.h"
#include "tests/Near.h"
#include "tests/TestRuntime.h"
#include "utility/presentation/ColliderIdentifier.h"

using namespace engine;

namespace {

// The ends are given in the space of the parent: below a parent at y = 2 the start point (1, 0, 0)
// is (1, 2, 0) in the world.
PrimitiveMachinePart* MakeSlide(SceneObject* parent = nullptr) {
  return Spawn("slide", parent)->Add<PrimitiveMachinePart>([](PrimitiveMachinePart& one) {
    one.startPoint = {1, 0, 0};
    one.endPoint = {5, 0, 0};
  });
}
// An object can be passed in so that the joint shares it with another component, as the saw
// blade's arm does.
PrimitiveMachineJoint* MakeJoint(SceneObject* object = nullptr) {
  return (object ? object : Spawn("joint"))->Add<PrimitiveMachineJoint>();
}

}  // namespace

// ---- slides, hinges, shafts

TEST(PrimitiveMachinePart, TakesLessTimeFromHalfWay) {
  TestRuntime game;
  auto* parent = Spawn("machine");
  parent->SetPosition({0, 2, 0});
  PrimitiveMachinePart& slide = *MakeSlide(parent);
  slide.Setup();
  EXPECT_TRUE(Near(slide.WorldStartPoint(), {1, 2, 0}));
  std::string ends;
  slide.SetLerpValue(0.5f);
  // Half of the way is left, so a move of 2 s ends after 1 s: nothing at 0.9 s, "there" by 1.1 s.
  // The way back covers the whole slide in 1 s and is over by 2.3 s.
  slide.LerpToOne(2, [&] {
    // A callback may start the next move, so the part must not clear its state after calling it,
    // or the way back would be lost.
    ends += "there ";
    slide.LerpToZero(1, [&] { ends += "back"; });
  });
  game.Run(0.9);
  EXPECT_EQ(ends, "");
  EXPECT_TRUE(slide.LerpingToOne());
  game.Run(0.2);
  EXPECT_EQ(ends, "there ");
  EXPECT_TRUE(slide.LerpingToZero() && !slide.LerpingToOne());
  game.Run(1.2);
  EXPECT_EQ(ends, "there back");
  EXPECT_TRUE(slide.IsAtZero());
  EXPECT_TRUE(Near(slide.Owner().Position(), {1, 2, 0}));
}

TEST(PrimitiveMachinePart, LeavesAMoveForTheNextOne) {
  TestRuntime game;
  PrimitiveMachinePart& slide = *MakeSlide();
  // With a duration of 0 the callback runs before LerpToOne returns, and the move back which it
  // starts must outlive that outer call.
  slide.LerpToOne(0, [&] { slide.LerpToZero(1); });  // done inside this call
  game.Run(0.5);
  slide.LerpToOne(1, [] { FAIL() << "another move has taken its place"; });
  game.Run(0.2);
  // This takes the place of the move begun 0.2 s earlier, whose callback must then never run, even
  // though the test goes on well past its full second.
  slide.LerpToZero(0.1f);
  game.Run(2);
  EXPECT_TRUE(slide.IsAtZero());
}

TEST(PrimitiveMachineJoint, SwingsTheWholeWayAndCallsOnce) {
  TestRuntime game;
  PrimitiveMachineJoint& joint = *MakeJoint();
  int calls = 0;
  joint.SetLerpValue(0.4f);
  // Unlike the slide, the joint does not go on from where it is: it starts from 1, so 0.1 s of a 1
  // s swing leaves 0.9 and not 0.3.
  joint.LerpToZero(1, [&] { ++calls; });
  game.Step(0.1f);
  EXPECT_NEAR(joint.LerpValue(), 0.9f, 1e-5f);
  game.Run(2);
  EXPECT_TRUE(joint.IsAtZero());
  joint.LerpToOne(0, [&] { ++calls; });
  game.Step(0.1f);
  EXPECT_TRUE(joint.IsAtOne());
  // At one, a joint with default settings has turned 90 degrees about y.
  EXPECT_NEAR(joint.Owner().LocalEuler().y, 90, 1e-3f);
  game.Run(1);
  // One call came from each of the two swings; the extra second would reveal a callback that is
  // repeated.
  EXPECT_EQ(calls, 2);
}

// ---- what files say

TEST(Works, AreRefusedWithoutWhatTheyNeed) {
  struct Case {
    const char *works, *mistake;
  };
  // The tested component stands on the third line of the text built below, which is why each
  // mistake begins with "works.yaml:3". The numbers in it are the parts given and the parts
  // needed.
  const Case cases[] = {
      {"PeelingMachineGen_01", "works.yaml:3: inport is missing"},
      {"PeelingMachineCarrier { gears: [] }", "works.yaml:3: gears has 0 parts, and needs 1"},
      {"PeelingMachineGen_02_NoCutting { path: [!ref $] }", "works.yaml:3: path has 1 parts, and needs 2"},
      {"MillingMachineGen_02 { carryingWorker: !ref $@CarryingWorker }",
       "works.yaml:3: path has 0 parts, and needs 2"},
      {"SquareMillingMachineGen_02 { path: [!ref $, !ref $] }",
       "works.yaml:3: path has 2 parts, and needs 3"},
      {"SquareMillingLog { useBarks: true }", "works.yaml:3: barks has 0 parts, and needs 4"},
  };
  for (const Case& one : cases) {
    TestRuntime game;
    // The CarryingWorker is added for the milling case that refers to it; without it that
    // reference would have nothing to point to.
    const std::string text =
        std::string("!Template\ncomponents:\n  - !") + one.works + "\n  - !CarryingWorker {}\n";
    EXPECT_FALSE(Content::Current().Load({{"works", "works.yaml", text}})) << one.works;
    const auto& mistakes = Content::Current().Errors();
    // Other mistakes may be listed as well, so the expected one is searched for and not compared
    // with the whole list.
    EXPECT_NE(std::ranges::find(mistakes, one.mistake), mistakes.end()) << one.mistake;
  }
}

// ---- the peeling machine

TEST(PeelingMachineCarrier, ArrivesInItsTime) {
  TestRuntime game;
  auto* gear = game.Spawn<PrimitiveMachineMotor>([](PrimitiveMachineMotor& one) { one.rotationSpeed = 90; });
  SceneObject& object = MakeSlide()->Owner();
  auto* carriage = object.Add<PeelingMachineCarrier>([&](PeelingMachineCarrier& one) {
    one.gears = {gear};
    one.gearRadius = 0.5f;
  });
  class Journey : public Object {
   public:
    void End() { ++ends; }
    int ends = 0;
  };
  const auto journey = Make<Journey>();
  carriage->OnReachedTheEnd.Set<&Journey::End>(journey.get());
  carriage->SetSpeedScale(2);
  carriage->Run();
  game.Run(1);
  // Run turns the gear, but the carriage has not been attached to it yet and must stay at its
  // start.
  EXPECT_TRUE(carriage->MachinePart().IsAtZero()) << "its gear runs without it";
  for (int i = 1; i <= 2; ++i) {
    carriage->AttachCarrierToGear();
    // Attaching twice must neither restart the journey nor report its end a second time.
    carriage->AttachCarrierToGear();
    const double seconds = carriage->NormalDuration() / carriage->SpeedScale();
    // The end has to fall within 0.1 s of the computed time. The steps of 0.02 s keep the rounding
    // to whole steps well inside that window.
    game.Run(seconds - 0.1, 0.02f);
    EXPECT_EQ(journey->ends, i - 1);
    game.Run(0.2, 0.02f);
    EXPECT_EQ(journey->ends, i);
    // The reset puts the carriage back for the second round, which has to take the same time and
    // bring the count to 2.
    carriage->ResetToDefault();
  }
}

TEST(PeelingMachine, ItsArmsGoOutAndComeBack) {
  TestRuntime game;
  SceneObject* arm = Spawn("arm");
  PrimitiveMachineJoint& joint = *MakeJoint(arm);
  auto* motor = game.Spawn<PrimitiveMachineMotor>();
  auto* blade = arm->Add<PeelingMachineSawBlade>([&](PeelingMachineSawBlade& one) { one.motor = motor; });
  auto* pusher = game.Spawn<PeelingMachinePusher>([](PeelingMachinePusher& one) {
    one.joint1 = MakeJoint();
    one.joint2 = MakeJoint();
  });
  game.Step(0.1f);
  std::string done;
  // The callback comes when the arm is out, between 0.9 and 1.2 s, and not when it is back. The
  // motor is still turning then and has to stop once the arm is home.
  blade->Cut([&] { done += "cut "; });
  game.Run(0.9);
  EXPECT_EQ(done, "");
  game.Run(0.3);
  EXPECT_EQ(done, "cut ");
  EXPECT_TRUE(motor->Rotating);
  game.Run(0.7);
  EXPECT_TRUE(joint.IsAtZero());
  EXPECT_FALSE(motor->Rotating);
  pusher->Push([&] { done += "pushed"; });
  game.Run(0.4);
  EXPECT_EQ(done, "cut pushed");
  game.Run(0.7);
  EXPECT_TRUE(pusher->joint1->IsAtZero() && pusher->joint2->IsAtZero());
  // The arms have returned without calling a second time.
  EXPECT_EQ(done, "cut pushed");
}

TEST(PeelingMachineRoller, RollsUpToTheCollector) {
  TestRuntime game;
  const auto place = [](float x, int id) {
    SceneObject* wall = Spawn("wall");
    wall->SetPosition({x, 0, 0});
    wall->Add<BoxCollider>()->isTrigger = true;
    wall->Add<Tavomir::ColliderIdentifier>()->id = id;
  };
  // The wall with id 0 is met first and must not count as an arrival; the one with id 1 is the
  // collector.
  place(3, 0);
  place(6, 1);
  SceneObject* object = Spawn("roller");
  object->Add<BoxCollider>()->isTrigger = true;
  object->Add<Rigidbody>()->useGravity = false;
  auto* roller = object->Add<PeelingMachineRoller>();
  int arrivals = 0;
  for (int i = 1; i <= 2; ++i) {
    roller->Roll(kRight, [&] { ++arrivals; });
    game.Run(2);
    EXPECT_EQ(arrivals, i - 1);
    game.Run(1);
    EXPECT_EQ(arrivals, i);
    // The roller's centre stops one unit short of the collector at 6, where two boxes one unit
    // wide touch: 6 - 0.5 - 0.5 = 5.
    EXPECT_NEAR(object->Position().x, 5, 0.1f) << "it stays there";
    roller->ResetToDefault();
    game.Step(0.1f);
  }
}

// ---- the long saw

TEST(Saw, ReachesFromHandToHandHoweverItWasStretched) {
  TestRuntime game;
  const auto mesh = Make<Mesh>();
  mesh->Change().positions = {{-0.05f, -0.25f, 0}, {0.05f, 0.25f, 2}};
  SceneObject *object = Spawn("saw"), *blade = Spawn("blade", object);
  blade->Add<MeshRenderer>()->SetSharedMesh(mesh);
  auto* saw = object->Add<Saw>([&](Saw& one) { one.saw = blade; });
  object->SetEuler({0, 45, 0});
  // Length 6 gives a z scale of 2 and length 3 gives 1. The second 6 must give 2 again, so the
  // scale may not build on the one before it, nor may the turn of 45 degrees enter into it.
  for (const float length : {6.0f, 3.0f, 6.0f}) {
    saw->SetLength(length);
    EXPECT_TRUE(Near(object->LocalScale(), {1, 1, length / 3}));
  }
}

TEST(Saw, StaysInTheHandWhenItIsNeededAgain) {
  TestRuntime game;
  SceneObject *hand = Spawn("hand"), *object = Spawn("saw"), *blade = Spawn("blade", object);
  blade->SetLocalPosition({0, 0.5f, 0});
  auto* saw = object->Add<Saw>([&](Saw& one) {
    one.saw = blade;
    one.range = 0.2f;
  });
  EXPECT_FALSE(object->IsActive());
  saw->AttachToTransform(*hand);
  int strokes = 0;
  saw->Show(1, [&] { ++strokes; });
  game.Run(0.4);
  saw->Hide(1);
  game.Run(0.2);
  // The saw is wanted again 0.2 s after Hide. The end of that hiding must not switch it off later,
  // while it is back in use.
  saw->Show(1, [&] { ++strokes; });
  // Moving the hand after the attachment shows that the saw follows it and has not just copied its
  // place.
  hand->SetPosition({0, 1, 0});
  game.Run(0.5);
  EXPECT_EQ(strokes, 2);
  EXPECT_TRUE(object->IsActive());
  EXPECT_TRUE(Near(object->Position(), {0, 1, 0}));
  saw->SetProgress(1, /*tweened=*/false);
  // Full progress lowers the blade by the whole range: 0.5 - 0.2 = 0.3.
  EXPECT_FLOAT_EQ(blade->LocalPosition().y, 0.3f);
  saw->Hide(1);
  game.Run(0.5);
  EXPECT_FALSE(object->IsActive());
}

TEST(CuttingTrace, FollowsTheSawThroughTheLog) {
  TestRuntime game;
  SceneObject *log = Spawn("log"), *saw = Spawn("saw"), *object = Spawn("trace");
  // Centred on its object, a log 4 long reaches from z = -2 to z = 2.
  auto* package = log->Add<PeelingLog>([](PeelingLog& one) { one.size = {1, 1, 4}; });
  const auto addLine = [&](const char* name) { return Spawn(name, object)->Add<LineRenderer>(); };
  auto* trace = object->Add<CuttingTrace>([&](CuttingTrace& one) {
    for (const float side : {-0.5f, 0.5f}) {
      one.sawingTraceRenderers.push_back(
          addLine("face")->Owner().Add<SawingTraceRenderer>([side](SawingTraceRenderer& face) {
            face.pos1 = {side, 1, -2};
            // The 9 lies far beyond the log. The values expected below are those of a line that
            // ends at z = 2, so OnReady has to fit it to the log.
            face.pos2 = {side, 1, 9};
          }));
    }
    one.startTrace = addLine("start");
    one.endTrace = addLine("end");
  });
  trace->OnReady(*package);
  saw->SetPosition({0, 1, 4});
  int entered = 0;
  trace->OnStart(1, *saw, [&] { ++entered; });
  const auto sawAt = [&](float z) {
    saw->SetPosition({0, 1, z});
    game.Step(0.1f);
    return trace->sawingTraceRenderers[0]->LerpValue();
  };
  // At z = 3 the saw has not reached the log, so nothing is drawn and the callback has not run.
  EXPECT_EQ(sawAt(3), 0);
  EXPECT_EQ(entered, 0);
  // Progress is measured from the far end: (2 - 1) / 4 = 0.25, and below, at z = -1.8, (2 + 1.8) /
  // 4 = 0.95.
  EXPECT_NEAR(sawAt(1), 0.25f, 1e-5f) << "it comes from the far end";
  EXPECT_TRUE(trace->endTrace->Enabled());
  EXPECT_TRUE(Near(trace->endTrace->points, {{-0.5f, 1, 2}, {0.5f, 1, 2}}));
  EXPECT_NEAR(sawAt(-1.8f), 0.95f, 1e-5f);
  EXPECT_FALSE(trace->startTrace->Enabled());
  // Beyond the near end the value stops at 1, and the line across that end appears, which was
  // still hidden at 0.95.
  EXPECT_EQ(sawAt(-2.5f), 1);
  EXPECT_TRUE(trace->startTrace->Enabled());
  EXPECT_EQ(entered, 1);
  // Progress lowers the trace and hides the near line, so that the next stroke starts on a fresh
  // face.
  trace->OnProgress(0.5f, /*inversed=*/true);
  EXPECT_FLOAT_EQ(object->Position().y, -1);
  EXPECT_FALSE(trace->startTrace->Enabled());
  EXPECT_FALSE(trace->sawingTraceRenderers[0]->Inversed) << "the next stroke goes the other way";
}
