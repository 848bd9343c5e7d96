#include "factory/logistics/PositionQueue.h"

#include <gtest/gtest.h>

#include "factory/logistics/StackCalculator.h"
#include "tests/TestRuntime.h"

namespace {

struct Waiter : engine::Component, IPositionQueueable {
  int index = -1;
  float x = 0, z = 0;
  void OnQueueIndex(IPositionQueue&, std::int32_t i, const LocationData& place, engine::Object*) override {
    index = i;
    x = place.Position().x;
    z = place.Position().z;
  }
};

}  // namespace

TEST(FixedTransporterQueue, LeavesEverybodyWhereHeIs) {
  TestRuntime game;
  auto* queue = game.Spawn<FixedTransporterQueue>();
  Waiter *a = game.Spawn<Waiter>(), *b = game.Spawn<Waiter>(), *c = game.Spawn<Waiter>(),
         *d = game.Spawn<Waiter>();
  for (Waiter* one : {a, b, c}) queue->Queue(*one);
  EXPECT_EQ(b->x, 4);
  EXPECT_EQ(c->x, -4);
  queue->Dequeue(*b);
  EXPECT_EQ(c->index, 1);
  EXPECT_EQ(c->x, -4);
  queue->Queue(*d);
  EXPECT_EQ(d->index, 2);
  EXPECT_EQ(d->x, 4) << "the free place";
  engine::Destroy(a);
  game.Step(0.1f);
  EXPECT_EQ(c->index, 0);
  EXPECT_EQ(d->index, 1);
  EXPECT_EQ(d->x, 4);
}

TEST(SimpleTransporterQueue, MovesUpAndDropsThoseWhoAreGone) {
  TestRuntime game;
  auto* queue = game.Spawn<SimpleTransporterQueue>();
  Waiter *a = game.Spawn<Waiter>(), *b = game.Spawn<Waiter>(), *c = game.Spawn<Waiter>();
  for (Waiter* one : {a, b, c}) queue->Queue(*one);
  queue->Dequeue(*b);
  EXPECT_EQ(c->index, 2);
  EXPECT_EQ(c->z, -8);
  queue->Dequeue(*a);
  EXPECT_EQ(c->index, 1);
  engine::Destroy(b);
  game.Step(0.1f);
  EXPECT_EQ(c->index, 0);
  c->SetEnabled(false);
  game.Step(0.1f);
  EXPECT_TRUE(queue->Queueds().empty());
}

TEST(StackCalculator, PilesThingsUp) {
  using namespace StackCalculator;
  EXPECT_EQ(BoxPosition(5, 7), glm::vec2(0, 1));
  EXPECT_EQ(PyramidBaseCount(4), 3);
  EXPECT_EQ(PyramidPositionInverted(1, false), glm::vec2(-0.5f, 1));
  EXPECT_EQ(PyramidPositionInverted(1, true), glm::vec2(0.5f, 1));
  EXPECT_EQ(PyramidPosition(3, 3, false), glm::vec2(-0.5f, 1));
  EXPECT_EQ(PyramidPosition(3, 6, false), glm::vec2(0, 3)) << "on the top";
}
