/*
 * Lets components change the scene at random from within their own callbacks and checks that each
 * still sees its callbacks in a permitted order. A callback goes through Become, which checks the
 * phase and then calls Change of the crowd; Change may spawn, destroy, move or switch objects and
 * so set off further callbacks before it returns. A budget of changes, refilled for each frame,
 * ends this recursion.
 */
#include <gtest/gtest.h>

#include "engine/base/Random.h"
#include "tests/TestRuntime.h"

using namespace engine;

namespace {

// Callers use the result as an index, so it must stay below sides.
int Dice(int sides) { return Random::Shared().Range(0, sides); }

/// Some objects that change one another at random, from every callback.
struct Crowd {
  std::vector<Ref<SceneObject>> objects = std::vector<Ref<SceneObject>>(100);
  int changes = 0;  // still allowed, so that they come to an end
  void Change();
};

/// Knows which callback may follow on which.
struct Restless : Component {
  enum Phase { New, Awake, On, Off, Ended } phase = New;
  bool started = false;
  Crowd* crowd = nullptr;

  void Become(Phase next, bool allowed) {
    EXPECT_TRUE(allowed && IsAlive()) << phase << " to " << next;
    // Set before the change, which may call back into this component or destroy it; nothing of it
    // is touched afterwards.
    phase = next;
    crowd->Change();
  }
  void Run() { Become(phase, started && phase == On); }

  void OnWake() override { Become(Awake, phase == New); }
  void OnEnable() override { Become(On, phase == Awake || phase == Off); }
  void OnStart() override {
    EXPECT_FALSE(std::exchange(started, true));
    Run();
  }
  void OnFrame() override { Run(); }
  void OnLate() override { Run(); }
  void OnPhysics() override { Run(); }
  void OnDisable() override { Become(Off, phase == On); }
  void OnDestroy() override { Become(Ended, phase == Awake || phase == Off); }

  Routine Wander() {
    for (int i = 0; i < 20; ++i) {
      const int kind = Dice(5);
      if (kind == 0) co_await NextFrame();
      if (kind == 1) co_await Seconds(0.1);
      if (kind == 2) co_await EndOfFrame();
      if (kind == 3) co_await PhysicsStep();
      if (kind == 4) co_await Until([] { return Dice(2) == 0; });
      // Routines go on while the component is disabled, so only its end and the object's activity
      // count here.
      EXPECT_TRUE(phase != Ended && Owner().IsActive()) << "after wait " << kind;
      crowd->Change();
    }
  }
};

void Crowd::Change() {
  if (changes <= 0 || Dice(3) > 0) return;
  // Counted down first, so that changes nested in this one draw on the same budget.
  --changes;
  Ref<SceneObject>& place = objects[static_cast<std::size_t>(Dice(100))];
  if (!place) {
    SceneObject* parent = objects[static_cast<std::size_t>(Dice(100))].Get();
    place = Spawn("restless", parent, Dice(4) > 0);
  }
  SceneObject* object = place.Get();
  auto* one = object->Get<Restless>();
  Scenes& scenes = Scenes::Current();
  // An object without the component can only be given one; with one, case 0 adds another.
  switch (Dice(one ? 12 : 1)) {
    case 0:
      object->Add<Restless>([this](Restless& made) { made.crowd = this; });
      break;
    case 1:
      return Destroy(object);
    case 2:
      return DestroyLater(object);
    case 3:
      return Destroy(one);
    case 4:
      return object->SetActive(!object->ActiveSelf());
    case 5:
    case 6:
      return one->SetEnabled(!one->Enabled());
    case 7:
      // The drawn parent may be empty, the object itself or one of its descendants.
      return object->SetParent(objects[static_cast<std::size_t>(Dice(100))].Get());
    case 8:
      if (object->IsActive()) one->StartRoutine(one->Wander());
      break;
    case 9:
      if (Dice(4) == 0) scenes.Load("next", Dice(2) ? LoadMode::Add : LoadMode::Replace);
      break;
    case 10:
      if (scenes.Loaded().size() > 1) scenes.Unload(scenes.Loaded()[static_cast<std::size_t>(Dice(2))]);
      break;
    case 11:
      throw std::runtime_error("out of any callback");
  }
}

}  // namespace

TEST(Component, LivesInOrderWhateverItsCallbacksDo) {
  for (std::uint64_t seed = 1; seed <= 300 && !testing::Test::HasFailure(); ++seed) {
    SCOPED_TRACE(seed);
    // Declared before the game, as components still call into the crowd while the game is being
    // destroyed.
    Crowd crowd;
    TestRuntime game(seed);
    Scenes::Current().Register("next", [&crowd] { crowd.Change(); });
    for (int i = 0; i < 10; ++i) {
      Ref<SceneObject>& object = crowd.objects[static_cast<std::size_t>(i)];
      object = Spawn("restless");
      object->Add<Restless>([&crowd](Restless& one) { one.crowd = &crowd; });
    }
    for (int frame = 0; frame < 50; ++frame) {
      crowd.changes = 50;
      game.Step(0.05f);
    }
    crowd.changes = 50;  // also while the game ends
  }
}
