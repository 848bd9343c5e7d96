#include <gtest/gtest.h>

#include "tests/TestRuntime.h"
#include "utility/runtime/EventDispatcher.h"
#include "utility/runtime/EventListener.h"
#include "utility/runtime/EventQueue.h"
#include "utility/runtime/EventSwitch.h"
#include "utility/runtime/PriorityLinkedList.h"

using namespace engine;
using Corvane::EventType;

namespace {

struct Hearer : Object {
  explicit Hearer(std::string& heard, char mark = ' ') : heard(heard), mark(mark) {}
  std::string& heard;
  char mark;
  std::function<void()> then;
  void Hear(EventType, const Value&) {
    heard += mark;
    if (then) then();
  }
  void HearData(EventType key, const Value& data) { heard += EnumName(key) + ":" + data.ToString(); }
  void HearNothing() { heard += mark; }
};

}  // namespace

TEST(PriorityList, PutsEqualItemsInTheirStatedPlace) {
  struct Item {
    int priority;
    char mark;
    bool operator<(const Item& other) const { return priority < other.priority; }
  };
  const struct {
    std::vector<int> items;
    const char* order;  // a is the first that was added
  } cases[] = {
      {{5, 0, 5, -5}, "dbac"}, {{0, 5, 9, 5, 5}, "aedbc"}, {{5, 9, 5, 5}, "dcab"},
      {{1, 1, 1}, "cba"},      {{3, 1, 2}, "bca"},
  };
  for (const auto& one : cases) {
    PriorityList<Item> list;
    char mark = 'a';
    for (const int priority : one.items) list.Add({priority, mark++});
    std::string order;
    for (const Item& item : list) order += item.mark;
    EXPECT_EQ(order, one.order);
    EXPECT_TRUE(list.CheckConsistent());
  }
}

TEST(PriorityLinkedList, StaysInDescendingOrder) {
  PriorityLinkedList<int> list;
  for (const int number : {5, 9, 1, 5}) list.Add(number);
  EXPECT_EQ(list.Description(), "9,5,5,1,");
  EXPECT_TRUE(list.Consistent());
}

TEST(EventDispatcher, CallsByPriorityAndOnlyOncePerListener) {
  TestRuntime game;
  std::string heard;
  EventDispatcher& bus = EventDispatcher::Instance();
  Hearer a(heard, 'a'), b(heard, 'b'), c(heard, 'c'), d(heard, 'd');
  bus.AddListener<&Hearer::Hear>(EventType::GoldChanged, &a, 5);
  bus.AddListener<&Hearer::Hear>(EventType::GoldChanged, &b, 0);
  bus.AddListener<&Hearer::Hear>(EventType::GoldChanged, &c, 5);
  bus.AddListener<&Hearer::Hear>(EventType::GoldChanged, &d, -5);
  bus.AddListener<&Hearer::Hear>(EventType::XpChanged, &a, 0);
  EXPECT_TRUE(game.log.empty());
  bus.AddListener<&Hearer::Hear>(EventType::GoldChanged, &a, -9);
  EXPECT_TRUE(game.HasLogged("PriorityEventDispatcher::AddListener : (GoldChanged, "));
  bus.Dispatch(EventType::GoldChanged);
  EXPECT_EQ(heard, "dbac");
  bus.RemoveListener<&Hearer::Hear>(EventType::GoldChanged, &b);
  bus.SetPaused(true);
  bus.Dispatch(EventType::GoldChanged);
  bus.SetPaused(false);
  bus.Dispatch(EventType::GoldChanged);
  EXPECT_EQ(heard, "dbacdac");
  heard.clear();
  bus.AddListener<&Hearer::HearData>(EventType::PurchaseStart, &a);
  bus.Dispatch(EventType::PurchaseStart, "gems");
  EXPECT_EQ(heard, "PurchaseStart:gems");
}

TEST(EventDispatcher, WalksTheListenersAsTheyStood) {
  TestRuntime game;
  std::string heard;
  EventDispatcher& bus = EventDispatcher::Instance();
  Hearer a(heard, 'a'), removed(heard, 'r'), added(heard, 'n');
  auto dying = Make<Hearer>(heard, 'x');
  a.then = [&] {
    bus.RemoveListener<&Hearer::Hear>(EventType::None, &a);
    bus.RemoveListener<&Hearer::Hear>(EventType::None, &removed);
    bus.AddListener<&Hearer::Hear>(EventType::None, &added, 9);
    dying.reset();
  };
  int priority = 0;
  for (Hearer* one : {&a, &removed, dying.get()}) {
    bus.AddListener<&Hearer::Hear>(EventType::None, one, priority++);
  }
  bus.Dispatch(EventType::None);
  EXPECT_EQ(heard, "ar") << "a removed one is still called, a dead one is not";
  bus.Dispatch(EventType::None);
  EXPECT_EQ(heard, "arn");
}

TEST(EventDispatcher, BeginsEmptyInEachRun) {
  std::string heard;
  Hearer a(heard, 'a');
  for (int run = 0; run < 2; ++run) {
    TestRuntime game;
    EventDispatcher::Instance().Dispatch(EventType::None);
    EventDispatcher::Instance().AddListener<&Hearer::Hear>(EventType::None, &a);
  }
  EXPECT_EQ(heard, "");
}

TEST(EventListener, ListensToItsEventWhileItIsEnabled) {
  for (const char* name : {"GoldChanged", "None", "goldchanged", ""}) {
    TestRuntime game;
    std::string heard;
    Hearer hearer(heard);
    auto* listener = game.Spawn<EventListener>([&](EventListener& l) {
      l.eventName = name;
      l.handler.Add<&Hearer::HearData>(&hearer);
    });
    for (const EventType key : {EventType::GoldChanged, EventType::None}) {
      EventDispatcher::Instance().Dispatch(key, 3);
    }
    listener->SetEnabled(false);
    EventDispatcher::Instance().Dispatch(EventType::GoldChanged);
    EXPECT_EQ(heard, std::string(name) == "GoldChanged" ? "GoldChanged:3" : "");
  }
}

TEST(EventQueue, DeliversEachItemOnce) {
  TestRuntime game;
  std::string got;
  Hearer owner(got);
  EventQueue<std::string> queue;
  queue.SetHandler({});
  for (const char* item : {"a", "b", "c"}) queue.Queue(item);
  EXPECT_TRUE(game.HasLogged("No Handler. Queue event"));
  EXPECT_THROW(queue.SetHandler({&owner,
                                 [&](const std::string& item) {
                                   if (item == "b") throw std::runtime_error("not now");
                                   got += item;
                                 }}),
               std::runtime_error);
  EXPECT_EQ(got, "a");
  queue.SetHandler({&owner, [&](const std::string& item) { got += item; }});
  EXPECT_EQ(got, "abc");
  queue.Queue("d");
  queue.SetHandler({});
  queue.Queue("e");
  queue.SetHandler({&owner, [&](const std::string& item) { got += item; }});
  EXPECT_EQ(got, "abcde");
}

TEST(EventSwitch, RaisesTheSlotOfANumber) {
  TestRuntime game;
  std::string heard;
  Hearer a(heard, 'a'), b(heard, 'b'), c(heard, 'c');
  auto* events = game.Spawn<EventSwitch>();
  events->map = {7, 3};
  events->slots.resize(3);
  int slot = 0;
  for (Hearer* one : {&a, &b, &c}) events->slots[slot++].Add<&Hearer::HearNothing>(one);
  events->Signal(3);
  events->Signal(4);
  EXPECT_EQ(heard, "b");
  events->slots.resize(1);
  events->Signal(3);
  EXPECT_EQ(heard, "b");
}
