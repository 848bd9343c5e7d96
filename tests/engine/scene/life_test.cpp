#include <gtest/gtest.h>

#include "tests/TestRuntime.h"

using namespace engine;
using Lines = std::vector<std::string>;

namespace {

struct Diary : Component {
  Lines* lines = nullptr;
  std::string mark;
  std::string killAt;
  void Write(const std::string& what) {
    lines->push_back(mark + what);
    if (what == killAt) Destroy(&Owner());
  }
  void OnWake() override { Write("wake"); }
  void OnEnable() override { Write("enable"); }
  void OnStart() override { Write("start"); }
  void OnFrame() override { Write("frame"); }
  void OnLate() override { Write("late"); }
  void OnDisable() override { Write("disable"); }
  void OnDestroy() override { Write(IsAlive() ? "destroy" : "destroyed when dead"); }
};

}  // namespace

TEST(Component, LivesThroughItsLifeInOrder) {
  Lines lines;
  TestRuntime game;
  SceneObject* object = Spawn("object", nullptr, false);
  auto* diary = object->Add<Diary>([&](Diary& d) { d.lines = &lines; });
  EXPECT_TRUE(lines.empty()) << "nothing wakes on an inactive object";
  object->SetActive(true);
  game.Step(0.1f);
  diary->SetEnabled(false);
  game.Step(0.1f);
  diary->SetEnabled(true);
  DestroyLater(object);
  EXPECT_TRUE(diary->IsAlive());
  game.Step(0.1f);
  EXPECT_EQ(lines, (Lines{"wake", "enable", "start", "frame", "late", "disable", "enable", "frame", "late",
                          "disable", "destroy"}));
}

TEST(Component, MayDestroyItsObjectFromAnyCallback) {
  for (const char* moment : {"wake", "enable", "start", "frame", "late", "disable", "destroy"}) {
    Lines lines;
    TestRuntime game;
    SceneObject* parent = Spawn("parent");
    Ref<SceneObject> object = Spawn("object", parent);
    for (int i = 0; i < 2; ++i) {
      if (!object) break;
      object->Add<Diary>([&](Diary& d) {
        d.lines = &lines;
        d.mark = std::to_string(i);
        if (i == 0) d.killAt = moment;
      });
    }
    game.Run(0.3);
    if (object) object->SetActive(false);
    Destroy(object.Get());
    EXPECT_FALSE(object) << moment;
    EXPECT_TRUE(parent->Children().empty()) << moment;
    EXPECT_EQ(std::count(lines.begin(), lines.end(), "0destroy"), 1) << moment;
    EXPECT_EQ(std::count(lines.begin(), lines.end(), "0disable"), std::string(moment) == "wake" ? 0 : 1)
        << moment;
    game.Step(0.1f);
  }
}

TEST(Component, WakesEverythingBeforeAnythingStarts) {
  Lines lines;
  TestRuntime game;
  SceneObject* root = Spawn("root", nullptr, false);
  SceneObject* child = Spawn("child", root);
  for (SceneObject* object : {root, child}) {
    object->Add<Diary>([&](Diary& d) {
      d.lines = &lines;
      d.mark = object->Name() + " ";
    });
  }
  root->SetActive(true);
  game.Step(0.1f);
  lines.resize(6);
  EXPECT_EQ(lines,
            (Lines{"root wake", "root enable", "child wake", "child enable", "root start", "child start"}));
}

TEST(SceneObject, KeepsItsWorldPoseUnderAnotherParent) {
  TestRuntime game;
  SceneObject* parent = Spawn("parent");
  parent->SetPosition({1, 2, 3});
  parent->SetEuler({0, 90, 0});
  parent->SetLocalScale({2, 2, 2});
  SceneObject* object = Spawn("object");
  object->SetPosition({5, 0, 0});
  object->SetEuler({10, 20, 30});
  const glm::quat before = object->Rotation();
  object->SetParent(parent);
  EXPECT_LT(glm::distance(object->Position(), glm::vec3(5, 0, 0)), 1e-5f);
  EXPECT_GT(std::abs(glm::dot(object->Rotation(), before)), 0.99999f);
  EXPECT_LT(glm::distance(object->LossyScale(), glm::vec3(1)), 1e-5f);
  EXPECT_LT(glm::distance(parent->Forward(), glm::vec3(1, 0, 0)), 1e-6f)
      << "+90 degrees turn forward into right";
  EXPECT_LT(glm::distance(parent->ToWorld({0, 0, 1}), glm::vec3(3, 2, 3)), 1e-5f);
  object->SetParent(nullptr, false);
  EXPECT_LT(glm::distance(object->Position(), object->LocalPosition()), 1e-6f);
}

TEST(SceneObject, FindsComponentsInTheStatedOrder) {
  Lines lines;
  TestRuntime game;
  SceneObject* root = Spawn("root");
  SceneObject* a = Spawn("a", root);
  SceneObject* b = Spawn("b", root, false);
  SceneObject* deep = Spawn("deep", a);
  for (SceneObject* object : {b, deep, root}) object->Add<Diary>([&](Diary& d) { d.lines = &lines; });
  const auto names = [](const std::vector<Diary*>& found) {
    Lines result;
    for (Diary* diary : found) result.push_back(diary->Name());
    return result;
  };
  EXPECT_EQ(names(root->GetAllInChildren<Diary>()), (Lines{"root", "deep"}));
  EXPECT_EQ(names(root->GetAllInChildren<Diary>(true)), (Lines{"root", "deep", "b"}));
  EXPECT_EQ(names(deep->GetAllInParents<Diary>()), (Lines{"deep", "root"}));
  EXPECT_EQ(a->GetInParents<Diary>()->Name(), "root");
  EXPECT_EQ(root->Find("a/deep"), deep);
  EXPECT_EQ(Scenes::Current().FindAll<Diary>().size(), 2u);
  b->SetSiblingIndex(0);
  EXPECT_EQ(root->Children().front(), b);
  EXPECT_EQ(a->SiblingIndex(), 1);
  b->SetParent(nullptr);
  b->SetParent(root);
  EXPECT_EQ(b->SiblingIndex(), 1) << "attached again, it is the last";
}

TEST(Scenes, ReplaceAndAddAndKeep) {
  TestRuntime game;
  Scenes& scenes = Scenes::Current();
  scenes.Register("one", [] { Spawn("first"); });
  scenes.Register("two", [] { Spawn("second"); });
  scenes.Load("one");
  scenes.KeepAcrossLoads(Spawn("kept"));
  scenes.Load("two", LoadMode::Add);
  EXPECT_EQ(scenes.Active()->Name(), "one");
  EXPECT_EQ(scenes.AllRoots().size(), 3u);
  auto load = scenes.LoadInBackground("two");
  load->activate = false;
  game.Run(0.3);
  EXPECT_FALSE(load->IsDone());
  EXPECT_EQ(load->Progress(), 0.9f);
  load->activate = true;
  game.Step(0.1f);
  EXPECT_TRUE(load->IsDone());
  ASSERT_EQ(scenes.AllRoots().size(), 2u);
  EXPECT_EQ(scenes.AllRoots()[0]->Name(), "second");
  EXPECT_EQ(scenes.AllRoots()[1]->Name(), "kept");
  scenes.Load("three");
  EXPECT_TRUE(game.HasLogged("no scene named three"));
}
