#include "utility/runtime/ObjectExtensions.h"

#include <gtest/gtest.h>

#include "tests/TestRuntime.h"
#include "utility/runtime/DummyMono.h"

using namespace engine;
using namespace ElbrinExtra::ObjectExtensions;

namespace {

struct Mark : Component {};

}  // namespace

TEST(ObjectExtensions, RemembersACompanionUntilItEnds) {
  TestRuntime game;
  auto* host = game.Spawn<DummyMono>();
  SceneObject* child = Spawn("child", &host->Owner());
  Ref<Mark> field;
  EXPECT_EQ(AutoGetAndCache(host, field), nullptr);
  auto* first = child->Add<Mark>();
  EXPECT_EQ(AutoGetAndCache(host, field), first) << "nothing found is searched for again";
  auto* second = host->Owner().Add<Mark>();
  EXPECT_EQ(AutoGetAndCache(host, field), first);
  CachedList<Mark> list;
  EXPECT_EQ(AutoGetAndCache(host, list).size(), 2u);
  Destroy(first);
  EXPECT_EQ(AutoGetAndCache(host, field), second);
  EXPECT_EQ(AutoGetAndCache(host, list).size(), 2u) << "a list stays as it was filled";
  EXPECT_EQ(AutoGetAndCache<Mark>(nullptr, field), second);
}

TEST(ObjectExtensions, FindsAboveInactiveParentsOnlyWhenAsked) {
  TestRuntime game;
  SceneObject* top = Spawn("top", nullptr, false);
  auto* mark = top->Add<Mark>();
  auto* host = Spawn("host", top)->Add<DummyMono>();
  Ref<Mark> field;
  EXPECT_EQ(AutoGetParentAndCache(host, field), nullptr);
  EXPECT_EQ(AutoGetParentAndCache(host, field, true), mark);
  Ref<Mark> own;
  EXPECT_EQ(AutoGetParentAndCache(top->Add<DummyMono>(), own), mark) << "its own object";
  AutoGet(*host, field, ElbrinExtra::GetDir::Self, true);
  EXPECT_EQ(field, nullptr);
  EXPECT_EQ(AutoGet<Mark>(*host, ElbrinExtra::GetDir::Parent, true).size(), 1u);
  EXPECT_EQ(GetOrAddComponent<Mark>(*top), mark);
}

TEST(ObjectExtensions, ClearsObjectsThatCarryAKindOnce) {
  for (const bool immediate : {true, false}) {
    TestRuntime game;
    SceneObject* root = Spawn("root");
    SceneObject* twice = Spawn("twice", root);
    SceneObject* below = Spawn("below", twice);
    Spawn("other", root);
    for (SceneObject* object : {twice, twice, below}) object->Add<Mark>();
    ClearChildrenOfType<Mark>(*root, immediate);
    EXPECT_EQ(root->Children().size(), immediate ? 1u : 2u);
    game.Step(0.1f);
    ASSERT_EQ(root->Children().size(), 1u);
    EXPECT_EQ(root->Children()[0]->Name(), "other");
  }
}

TEST(ObjectExtensions, ClearsChildrenFromTheLast) {
  TestRuntime game;
  SceneObject* root = Spawn("root");
  for (const char* name : {"a", "b", "c"}) Spawn(name, root);
  std::string seen;
  ClearChildren(*root, true, [&](Transform& child) {
    seen += child.Name();
    return child.Name() != "b";
  });
  EXPECT_EQ(seen, "cba");
  ASSERT_EQ(root->Children().size(), 1u);
  EXPECT_EQ(root->Children()[0]->Name(), "b");
}

TEST(ObjectExtensions, WalksTheHierarchy) {
  TestRuntime game;
  SceneObject* p = Spawn("p");
  SceneObject* a = Spawn("a", p);
  SceneObject* c = Spawn("c", a);
  EXPECT_EQ(GetPathFrom(c, p, false, true), "a/c");
  EXPECT_EQ(GetPathFrom(c, p, true, true), "p/a/c");
  EXPECT_EQ(GetPathFrom(c, p, false, false), "a");
  EXPECT_EQ(GetPathFrom(p, p, false, true), "");
  EXPECT_EQ(GetPathFrom(p, p, true, false), "p");
  EXPECT_EQ(GetPathFrom(p, a, true, true), std::nullopt);
  EXPECT_EQ(GetDepthFrom(c, p), 2);
  EXPECT_EQ(GetDepthFrom(p, p), 0);
  EXPECT_EQ(GetDepthFrom(p, c), -1);
  EXPECT_EQ(FindDeep(*p, "c"), c);
  EXPECT_EQ(FindDeep(*p, "x"), nullptr);
  EXPECT_EQ(GetOrCreateChildTransform(*p, "a"), a);
  EXPECT_EQ(GetOrCreateChildTransform(*p, "new")->Parent(), p);
  EXPECT_EQ(GetChildPathDictionary(*p, ".", true).at(c), "p.a.c");
  EXPECT_EQ(GetChildPathDictionary(*p, ".").at(c), "a.c");
  SetLayer(*p, 5);
  EXPECT_EQ(c->layer, 5);
  std::string order;
  DoDeep(
      *p, [&](Transform& t) { order += t.Name() + " "; }, false);
  EXPECT_EQ(order, "c a new p ");
}
