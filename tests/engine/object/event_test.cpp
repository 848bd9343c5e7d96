#include "engine/object/Event.h"

#include <gtest/gtest.h>

#include <string>
#include <vector>

using namespace engine;

namespace {

struct Listener : Object {
  Event<int>* event = nullptr;
  std::vector<std::string>* log = nullptr;
  int depth = 0;

  void A(int) {
    log->push_back("A");
    if (depth++) return;
    event->Remove<&Listener::B>(this);
    event->Add<&Listener::C>(this);
    (*event)(0);
  }
  void B(int) { log->push_back("B"); }
  void C(int) { log->push_back("C"); }
  void EndAll(int) { delete event; }
};

}  // namespace

TEST(Event, RaisingWalksASnapshot) {
  Event<int> event;
  std::vector<std::string> log;
  Listener listener;
  listener.event = &event;
  listener.log = &log;
  event.Set<&Listener::A>(&listener);
  event.Set<&Listener::B>(&listener);
  event.Set<&Listener::A>(&listener);  // moves to the end
  event(0);
  EXPECT_EQ(log, (std::vector<std::string>{"B", "A", "A", "C"}));
  event.Remove<&Listener::C>(&listener);
  event.Remove<&Listener::A>(&listener);
  EXPECT_FALSE(event.HasListeners());
}

TEST(Event, SkipsTheDeadAndMayEndWhileItIsRaised) {
  std::vector<std::string> log;
  auto* event = new Event<int>;
  auto dead = Make<Listener>();
  Listener alive;
  alive.event = event;
  alive.log = dead->log = &log;
  event->Add<&Listener::B>(dead.get());
  event->Add<&Listener::EndAll>(&alive);
  event->Add<&Listener::C>(&alive);
  dead.reset();
  (*event)(0);
  EXPECT_EQ(log, (std::vector<std::string>{"C"}));
  FreeTheDead();
}

TEST(Ref, ReadsAsNullOnceItsTargetHasEnded) {
  auto object = Make<Listener>();
  Listener* raw = object.get();
  Ref<Listener> ref = object;
  Ref<Object> base = ref;
  object.reset();
  EXPECT_FALSE(ref);
  EXPECT_FALSE(base);
  EXPECT_THROW((void)ref->depth, std::runtime_error);
  EXPECT_FALSE(Ref<Listener>(raw)) << "made from a dead one that is not freed yet";
  FreeTheDead();
}
