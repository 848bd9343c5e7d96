#include <gtest/gtest.h>

#include "tests/TestRuntime.h"
#include "ui/framework/switches/UITabSub.h"

using namespace ElbrinExtra::UI;
using Heard = std::vector<std::string>;

namespace {

struct TabEar : engine::Object {
  Heard heard;
  void Tab(const std::string& tab) { heard.push_back(tab); }
  void Select() { heard.emplace_back("!"); }
  Heard Take() { return std::exchange(heard, {}); }
};

/// Two pages, of which the first is shown, and a listener for the second.
struct Tabs : testing::Test {
  TestRuntime game;
  engine::SceneObject* root = engine::Spawn("tabs", nullptr, false);
  UITabGroup* group = root->Add<UITabGroup>([](UITabGroup& g) {
    g.tabIds = {"Machines", "Sales"};
    g.initTab = "Machines";
  });
  UITabContainer* container = engine::Spawn("pages", root)->Add<UITabContainer>();
  UITabContent *machines = Page("Machines"), *sales = Page("Sales");
  UITabListener* listener =
      engine::Spawn("listener", root)->Add<UITabListener>([](UITabListener& l) { l.tabID = "Sales"; });
  TabEar ear;

  UITabContent* Page(const char* tab) {
    return engine::Spawn(tab, &container->Owner())->Add<UITabContent>([&](UITabContent& c) {
      c.tabID = tab;
    });
  }
  std::string Shown() const {
    return std::string(machines->Owner().ActiveSelf() ? "m" : "") + (sales->Owner().ActiveSelf() ? "s" : "");
  }
  void SetUp() override {
    listener->events.onTabChanged.Add<&TabEar::Tab>(&ear);
    listener->events.onSelectChanged.Add<&TabEar::Select>(&ear);
    root->SetActive(true);
  }
};

}  // namespace

TEST_F(Tabs, ShowThePageOfTheChosenTab) {
  EXPECT_EQ(Shown(), "m");
  engine::Spawn("button", root)->Add<UITabButton>([](UITabButton& b) { b.tabID = "Sales"; })->OnPressed();
  EXPECT_EQ(Shown(), "m") << "it changes in the next frame";
  game.Step(0.1f);
  EXPECT_EQ(Shown(), "s");
  group->SwitchTab("Storages");
  EXPECT_EQ(group->SelectedTabID(), "Sales");

  group->SwitchTab("Machines");
  root->SetActive(false);
  game.Step(0.1f);
  root->SetActive(true);
  EXPECT_EQ(Shown(), "m") << "it was closed before the page changed";
}

TEST_F(Tabs, TellListenersOfTheirTab) {
  EXPECT_EQ(ear.Take(), Heard{});
  group->SwitchTab("Sales");
  EXPECT_EQ(ear.Take(), (Heard{"!", "Sales"}));
  group->SwitchTab("Sales");
  EXPECT_EQ(ear.Take(), Heard{"Sales"});
  listener->SetEnabled(false);
  listener->SetEnabled(true);
  EXPECT_EQ(ear.Take(), Heard{"!"}) << "its tab is chosen already";
  group->SwitchTab("Machines");
  EXPECT_EQ(ear.Take(), (Heard{"!", "Machines"}));
  group->SwitchTab("Vehicles");
  EXPECT_EQ(ear.Take(), Heard{});
  group->allowUnknownTabID = true;
  group->SwitchTab("Vehicles");
  EXPECT_EQ(ear.Take(), Heard{"Vehicles"});
}
