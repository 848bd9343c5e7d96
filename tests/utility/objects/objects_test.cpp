#include <gtest/gtest.h>

#include "engine/base/Random.h"
#include "engine/content/Content.h"
#include "tests/TestRuntime.h"
#include "utility/objects/ChildrenSwapper.h"
#include "utility/objects/Clearing.h"
#include "utility/objects/CollisionIgnorer.h"
#include "utility/objects/GalleryHelper.h"
#include "utility/objects/SceneSwitcher.h"
#include "utility/objects/SelfInstantiator.h"
#include "utility/objects/SimpleSpawner.h"
#include "utility/objects/Switches.h"

using namespace engine;
using namespace ElbrinExtra;

namespace {

std::string NamesBelow(const SceneObject& object) {
  std::string names;
  for (const SceneObject* child : object.Children()) names += child->Name();
  return names;
}

struct Count : Object {
  int count = 0;
  void Bool(bool b) { count += b ? 1 : 100; }
  void Object(const Ref<engine::Object>&) { ++count; }
  void Collider(engine::Collider*) { ++count; }
};

}  // namespace

TEST(ObjectToggler, SwitchesObjectsAndComponents) {
  TestRuntime game;
  SceneObject* lamp = Spawn("lamp");
  auto* light = Spawn("light")->Add<SelfClearer>();
  auto* asset = Content::Current().Make<Asset>();
  auto* toggler = game.Spawn<ObjectToggler>([&](ObjectToggler& t) {
    t.objects = {lamp, nullptr, asset, light};
    t.initOnAwake = t.toggleOnEnable = true;
    t.initValue = false;
  });
  EXPECT_TRUE(lamp->ActiveSelf() && light->Enabled());  // off when it woke, then the opposite
  EXPECT_TRUE(game.HasLogged("can not be toggled"));
  light->SetEnabled(false);
  toggler->Toggle();
  EXPECT_TRUE(!lamp->ActiveSelf() && light->Enabled());
}

TEST(MultiTargetSetActive, PassesOverTargetsThatAreGone) {
  TestRuntime game;
  Count count;
  SceneObject *first = Spawn("first"), *gone = Spawn("gone"), *last = Spawn("last");
  auto* switcher = game.Spawn<MultiTargetSetActive>([&](MultiTargetSetActive& s) {
    s.targets = {first, gone, nullptr, last};
    s.notBool = true;
    s.onSet.Add<&Count::Bool>(&count);
  });
  Destroy(gone);
  switcher->SetActive(false);
  EXPECT_FALSE(first->ActiveSelf() || last->ActiveSelf());
  EXPECT_EQ(count.count, 1);
}

TEST(ReEnabler, WorksOnceAFrameIfItIsTold) {
  struct Counter : Component {
    int enabled = 0;
    void OnEnable() override { ++enabled; }
  };
  TestRuntime game;
  auto* counter = game.Spawn<Counter>();
  auto* enabler = game.Spawn<ReEnabler>([&](ReEnabler& r) {
    r.targetMono = counter;
    r.targetGameObject = &counter->Owner();
    r.oncePerFrame = true;
  });
  for (int frame = 0; frame < 2; ++frame) {
    frame ? enabler->ReActive() : enabler->ReEnable();
    enabler->ReEnable();
    enabler->ReActive();
    EXPECT_EQ(counter->enabled, frame + 2);
    game.Step(0.1f);
  }
}

TEST(SelfInstantiator, FillsItsObjectOnce) {
  TestRuntime game;
  SceneObject* original = Spawn("copy", Spawn("templates", nullptr, false));
  original->SetLocalPosition({1, 2, 3});
  SceneObject* place = Spawn("place");
  Spawn("old", place);
  auto* filler = place->Add<SelfInstantiator>([&](SelfInstantiator& i) { i.prefab = original; });
  filler->DoInstantiate();
  EXPECT_EQ(NamesBelow(*place), "copy");
  EXPECT_EQ(place->Children()[0]->Position(), glm::vec3(0));
  filler->onlyOnce = filler->clearAll = false;
  filler->DoInstantiate();
  EXPECT_EQ(NamesBelow(*place), "copycopy");
}

TEST(Clearing, EndsWhatItIsToldTo) {
  TestRuntime game;
  const Ref<SceneObject> box = Spawn("box"), ball = Spawn("ball", box.Get()), shell = Spawn("shell");
  box->Add<DestroyWhenEmpty>();
  shell->Add<SelfDestroyer>([](SelfDestroyer& d) { d.destroyOnStart = true; });
  game.Step(0.1f);
  EXPECT_TRUE(box && !shell);
  box->Add<SelfClearer>([](SelfClearer& c) { c.clearOnAwake = true; });
  EXPECT_FALSE(ball);
  game.Step(0.1f);
  EXPECT_FALSE(box);
}

TEST(SceneSwitcher, NeverLoadsTheSceneInWhichItIs) {
  TestRuntime game;
  int loads = 0;
  Scenes::Current().Register("yard", [&loads] {
    ++loads;
    Spawn("switch")->Add<SceneSwitcher>([](SceneSwitcher& s) { s.sceneName = "yard"; });
  });
  game.Spawn<SceneSwitcher>([](SceneSwitcher& s) { s.sceneName = "yard"; })->Switch();
  game.Step(0.1f);
  Scenes::Current().FindFirst<SceneSwitcher>()->Switch();
  game.Step(0.1f);
  EXPECT_EQ(loads, 1);
  EXPECT_TRUE(game.HasLogged("Trying to load current scene. This will cause infinite loop."));
}

// ---- order

TEST(ChildrenSwapper, KeepsThoseThatAreOnInFrontAndInOrder) {
  TestRuntime game;
  SceneObject* list = Spawn("list");
  std::vector<StateToggler*> togglers;
  for (const char* name : {"A", "B", "C", "D"}) togglers.push_back(Spawn(name, list)->Add<StateToggler>());
  list->Add<ChildrenSwapper>();
  list->Add<StateToggler>()->state = false;  // says nothing about those below
  game.Step(0.1f);
  togglers[1]->ToggleFalse();
  EXPECT_EQ(NamesBelow(*list), "ACDB");
  togglers[1]->ToggleTrue();
  EXPECT_EQ(NamesBelow(*list), "ABCD");

  Random random(9);
  for (int times = 0; times < 300; ++times) {
    if (random.Range(0, 4) == 0) list->SetActive(!list->ActiveSelf());  // it works while it is hidden
    StateToggler* toggler = togglers[static_cast<std::size_t>(random.Range(0, 4))];
    toggler->Toggle(!toggler->state);
    std::string on;
    for (const StateToggler* one : togglers) on += one->state ? one->Name() : "";
    EXPECT_EQ(NamesBelow(*list).substr(0, on.size()), on);
    EXPECT_EQ(toggler->Owner().IsActive(), list->ActiveSelf());
  }
}

// ---- copies

TEST(SimpleSpawner, KeepsAsManyCopiesAsItIsTold) {
  for (const bool usePooling : {true, false}) {
    TestRuntime game;
    Count spawned, despawned;
    SceneObject* original = Spawn("copy", Spawn("templates", nullptr, false));
    SceneObject* root = Spawn("root");
    auto* spawner = game.Spawn<SimpleSpawner>([&](SimpleSpawner& s) {
      s.customSpawnRoot = root;
      s.config.usePooling = usePooling;
      s.config.despawnOnDisable = true;
      s.events.onSpawned.Add<&Count::Object>(&spawned);
      s.events.onDespawned.Add<&Count::Object>(&despawned);
    });
    spawner->Spawn(2);  // there is no template yet
    spawner->prefab = original;
    const auto count = [&](int wanted) {
      spawner->Spawn(wanted);
      game.Step(0.1f);
      return root->Children().size();
    };
    EXPECT_EQ(count(3), 3u);
    const Ref<Object> first = spawner->Spawneds()[0];
    EXPECT_EQ(count(1), 1u);
    EXPECT_EQ(spawner->Spawneds(), std::vector{first});
    EXPECT_EQ(count(-2), 0u);
    EXPECT_EQ(count(2), 2u);
    spawner->config.despawnBeforeSpawn = true;
    EXPECT_EQ(count(2), 2u);
    EXPECT_EQ(spawned.count, 7);
    spawner->Owner().SetActive(false);
    game.Step(0.1f);
    EXPECT_EQ(root->Children().size(), 0u);
    EXPECT_EQ(despawned.count, 7);
    EXPECT_FALSE(game.HasLogged("root of its own"));
  }
}

// ---- contacts

TEST(CollisionIgnorer, LetsCollidersPassWithoutNotice) {
  TestRuntime game;
  Count entered, left;
  std::vector<BoxCollider*> boxes;
  for (int i = 0; i < 3; ++i) boxes.push_back(game.Spawn<BoxCollider>());
  boxes[0]->CollisionEntered.Add<&Count::Collider>(&entered);
  boxes[0]->CollisionLeft.Add<&Count::Collider>(&left);
  auto* ignorer = game.Spawn<CollisionIgnorer>([&](CollisionIgnorer& i) {
    i.colliders1 = {boxes[0], nullptr};
    i.colliders2 = {boxes[1]};
    i.ignoreOnAwake = true;
  });
  game.Run(0.2);
  EXPECT_EQ(entered.count, 1);  // the third one
  ignorer->SetAllow();
  game.Run(0.2);
  EXPECT_EQ(entered.count, 2);
  EXPECT_EQ(left.count, 0);
  ignorer->SetIgnore();
  game.Run(0.2);
  EXPECT_EQ(left.count, 1);
}

TEST(GalleryHelper, MakesAPlaceForEachGroup) {
  struct Templates : Object, IGalleryItemProvider {
    std::vector<GalleryItem> Items() const override {
      return {{"Saws", "long", {}}, {"Axes", "red", {}}, {"Saws", "short", {}}, {"", "lost", {}}};
    }
  } templates;
  TestRuntime game;
  auto* gallery = game.Spawn<GalleryHelper>();
  gallery->Add();
  EXPECT_EQ(NamesBelow(gallery->Owner()), "");
  gallery->provider = &templates;
  gallery->Add();
  SceneObject* saws = gallery->Owner().Find("Saws");
  gallery->Add();
  EXPECT_EQ(NamesBelow(gallery->Owner()), "SawsAxes");
  EXPECT_TRUE(saws->IsAlive());
  gallery->Create();
  EXPECT_EQ(NamesBelow(gallery->Owner()), "SawsAxes");
  EXPECT_FALSE(saws->IsAlive());
}
