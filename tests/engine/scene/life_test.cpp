/*
 * Records what happens to components and scenes and compares it with the promised order. Diary
 * writes a line for each callback to a list shared through a pointer, and can destroy itself or
 * its object at a chosen one. The tests set it up in the function passed to Add, before it can
 * wake, then drive the runtime with Step and Run. Further tests cover the tree of objects,
 * searches in it and the loading of scenes.
 */
#include <gtest/gtest.h>

#include "tests/TestRuntime.h"

using namespace engine;
using Lines = std::vector<std::string>;

namespace {

struct Diary : Component {
  Lines* lines = nullptr;
  std::string mark;
  std::string killAt;
  bool killAlone = false;  // not the whole object
  void Write(const std::string& what) {
    lines->push_back(mark + what);
    // The line is written first, as destroying may at once set off disable and destroy, whose
    // lines must follow.
    if (what == killAt) killAlone ? Destroy(this) : Destroy(&Owner());
  }
  void OnWake() override { Write("wake"); }
  void OnEnable() override { Write("enable"); }
  void OnStart() override { Write("start"); }
  void OnFrame() override { Write("frame"); }
  void OnLate() override { Write("late"); }
  void OnDisable() override { Write("disable"); }
  // A call on a dead component gets another text, so the counts and last lines checked below no
  // longer match.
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
  // The object lives on for now: it still gets the frame and late of the next step before disable
  // and destroy.
  DestroyLater(object);
  EXPECT_TRUE(diary->IsAlive());
  game.Step(0.1f);
  EXPECT_EQ(lines, (Lines{"wake", "enable", "start", "frame", "late", "disable", "enable", "frame", "late",
                          "disable", "destroy"}));
}

TEST(Component, MayDestroyItselfOrItsObjectFromAnyCallback) {
  for (const bool alone : {false, true}) {
    for (const char* moment : {"wake", "enable", "start", "frame", "late", "disable", "destroy"}) {
      SCOPED_TRACE(std::string(moment) + (alone ? ", alone" : ", with its object"));
      Lines lines;
      TestRuntime game;
      SceneObject* parent = Spawn("parent");
      Ref<SceneObject> object = Spawn("object", parent, false);
      SceneObject* child = Spawn("child", object.Get());
      int mark = 0;
      // Marks 0 and 1 are two diaries on the same object, 2 is on its child. Only the first gets
      // killAt, since mark is already 1 when it is compared.
      for (SceneObject* owner : {object.Get(), object.Get(), child}) {
        owner->Add<Diary>([&](Diary& d) {
          d.lines = &lines;
          d.mark = std::to_string(mark++);
          if (mark == 1) d.killAt = moment;
          d.killAlone = alone;
        });
      }
      object->SetActive(true);
      game.Run(0.3);
      // What outlived the run is now switched off and destroyed, which brings on the moments
      // disable and destroy. Once the first diary is gone, Get finds the second.
      if (object) object->SetActive(false);
      Destroy(object ? object->Get<Diary>() : nullptr);
      Destroy(object.Get());
      game.Step(0.1f);
      EXPECT_TRUE(parent->Children().empty());
      for (const char mark : {'0', '1', '2'}) {
        Lines own;
        for (const std::string& line : lines) {
          if (line[0] == mark) own.push_back(line.substr(1));
        }
        const auto count = [&own](const char* what) { return std::count(own.begin(), own.end(), what); };
        EXPECT_EQ(count("disable"), count("enable")) << mark;
        EXPECT_EQ(count("destroy"), count("wake")) << mark;
        // A component whose object died before its turn to wake may have no lines at all.
        EXPECT_TRUE(own.empty() || own.back() == "destroy") << mark << " " << own.back();
        // With alone set, the neighbours of the killed diary must live through all three frames of
        // the run.
        EXPECT_TRUE(!alone || mark == '0' || count("late") == 3) << mark;
      }
    }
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
  // A quaternion and its negative are the same rotation, hence the absolute value.
  EXPECT_GT(std::abs(glm::dot(object->Rotation(), before)), 0.99999f);
  EXPECT_LT(glm::distance(object->LossyScale(), glm::vec3(1)), 1e-5f);
  EXPECT_LT(glm::distance(parent->Forward(), glm::vec3(1, 0, 0)), 1e-6f)
      << "+90 degrees turn forward into right";
  // Scaled to (0, 0, 2), turned to (2, 0, 0), then moved by (1, 2, 3).
  EXPECT_LT(glm::distance(parent->ToWorld({0, 0, 1}), glm::vec3(3, 2, 3)), 1e-5f);
  // With false the local pose is kept instead, and without a parent it is the world pose.
  object->SetParent(nullptr, false);
  EXPECT_LT(glm::distance(object->Position(), object->LocalPosition()), 1e-6f);
}

TEST(SceneObject, KeepsAPlaceBelowWhatGrowsFromNothing) {
  TestRuntime game;
  SceneObject* parent = Spawn("parent");
  parent->SetPosition({1, 2, 3});
  parent->SetLocalScale({0, 0, 0});
  SceneObject* object = Spawn("object");
  object->SetPosition({5, 0, 0});
  object->SetParent(parent);
  parent->SetLocalScale({1, 1, 1});
  // A scale of zero cannot be divided out, so the old offset is lost; the local place has to be
  // zero rather than infinite or NaN.
  EXPECT_EQ(object->Position(), parent->Position());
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
  // Goes down the tree parent first, not in the order of adding, and skips the inactive b unless
  // asked.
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
  // While activate is false, the load waits at 0.9 and does not finish.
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

TEST(Scenes, OpenOneAfterTheOther) {
  struct Leaver : Component {
    // Runs when the first scene is closed, so it asks for a further scene in the middle of a
    // change.
    void OnDestroy() override { Scenes::Current().Load("last"); }
  };
  TestRuntime game;
  Scenes& scenes = Scenes::Current();
  scenes.Register("first", [&] {
    scenes.Load("second");
    Spawn("first")->Add<Leaver>();
  });
  int opened = 0;
  scenes.Register("second", [&] { ++opened; });
  scenes.Register("last", [] { Spawn("last"); });
  scenes.Load("first");
  EXPECT_EQ(scenes.Active()->Name(), "first");
  EXPECT_EQ(scenes.Active()->Roots().size(), 1u) << "it is filled before the next one comes";
  game.Step(0.1f);
  EXPECT_EQ(scenes.Active()->Name(), "second");
  game.Run(0.2);
  EXPECT_EQ(scenes.Active()->Name(), "last");
  EXPECT_EQ(scenes.Loaded().size(), 1u);
  EXPECT_EQ(opened, 1);
}
