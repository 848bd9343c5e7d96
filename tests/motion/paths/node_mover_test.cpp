/*
 * Drives NodeMovers over small networks and checks where they are, what they have reported and how
 * they wait for each other. Game time passes in game.Run and game.Step, so most expectations
 * follow from speed and time: 30 m at 5 m/s take 6 s, and a run of 7 s is enough. The first tests
 * collect callbacks as letters in one string, while the traffic tests measure the distance between
 * movers. Ring keeps twenty of them going round, to look for collisions, standstill and
 * differences between equal runs.
 */
#include "motion/paths/NodeMover.h"

#include <gtest/gtest.h>

#include <numbers>

#include "engine/base/Vectors.h"
#include "motion/paths/OWNodeReplacement.h"
#include "tests/Near.h"
#include "tests/TestRuntime.h"
#include "tests/motion/paths/Roads.h"

using namespace engine;
using namespace ElbrinExtra::Pathing;

namespace {

class NodeMoverTest : public testing::Test {
 protected:
  // Places the mover on the node but gives it no walk; MoveNodes or MoveLinear must follow. A
  // mover left without one can still hold up others or close roads.
  NodeMover* NewMover(const OWNode* at, float speed = 5) {
    auto* mover = game.Spawn<NodeMover>([&](NodeMover& m) { m.moveSpeed = speed; });
    mover->Owner().SetPosition(at->Pos());
    return mover;
  }
  /// Writes down what a walk tells: a number for each node that it reaches, c and k for complete and kill.
  NodeMover::WalkParams Tell(const Roads& roads) {
    auto params = std::make_shared<NodeMover::MoveParams>();
    // The callback keeps a reference to the network, which must outlive the walk. The index of the
    // node reached becomes one digit, so this works for up to ten nodes.
    params->onSegmentCompleted = [this, &roads](const OWNodeSegment& segment) {
      const auto found = std::find(roads.nodes.begin(), roads.nodes.end(), segment.second.Get());
      seen += static_cast<char>('0' + (found - roads.nodes.begin()));
      // Returning true ends the walk at this node. The default stopAt of 0 equals no digit, so by
      // default the walk goes on.
      return seen.back() == stopAt;
    };
    params->onComplete = {roads.group, [this] { seen += 'c'; }};
    params->onKill = {roads.group, [this] { seen += 'k'; }};
    return params;
  }

  // Must be declared before the network, whose constructor spawns objects.
  TestRuntime game;
  // 0 to 3 in a line of 10 m steps, and a longer way from 1 to 3 over 4.
  Roads line{{{0, 0, 0}, {10, 0, 0}, {20, 0, 0}, {30, 0, 0}, {20, 0, 10}},
             {{0, 1}, {1, 2}, {2, 3}, {1, 4}, {4, 3}}};
  std::string seen;
  char stopAt = 0;
};

}  // namespace

TEST_F(NodeMoverTest, DrivesTheShortestWay) {
  NodeMover* mover = NewMover(line[0]);
  mover->MoveNodes(line[0], line[3], Tell(line));
  game.Run(7);
  EXPECT_EQ(seen, "123c");
  EXPECT_EQ(mover->LastAt(), line[3]);
  EXPECT_TRUE(Near(mover->Owner().Position(), {30, 0, 0}));
  EXPECT_FALSE(mover->IsMoving());
  mover->Stop();
  EXPECT_EQ(seen, "123ckk");  // the two pieces before the last
  // A walk from a node to itself still reports that node and completes.
  mover->MoveNodes(line[3], line[3], Tell(line));
  game.Run(0.3);
  EXPECT_EQ(seen, "123ckk3c");
}

TEST_F(NodeMoverTest, EndsWhereItIsTold) {
  // The walk ends at node 1 with neither c nor k.
  stopAt = '1';
  NodeMover* mover = NewMover(line[0]);
  mover->MoveNodes(line[0], line[3], Tell(line));
  game.Run(7);
  EXPECT_EQ(seen, "1");
  EXPECT_TRUE(Near(mover->Owner().Position(), {10, 0, 0}));
}

TEST_F(NodeMoverTest, PlansAroundAClosedRoad) {
  NodeMover *mover = NewMover(line[0]), *other = NewMover(line[3]);
  mover->MoveNodes(line[0], line[3], Tell(line));
  game.Run(1);
  // The other mover closes the road without driving on it. While it holds the road, nobody else
  // can occupy or release it.
  EXPECT_TRUE(NodeMoverUtils::Occupy(*other, {line[1], line[2]}));
  EXPECT_FALSE(NodeMoverUtils::Occupy(*mover, {line[1], line[2]}));
  EXPECT_FALSE(NodeMoverUtils::Release(*mover, {line[1], line[2]}));
  EXPECT_EQ(NodeMoverUtils::GetOccupiedConnections(*line[1]), std::vector<OWNode*>{line[2]});
  game.Run(8);
  // Planning anew went unreported, as there was still a way: no k appears. The detour of 38.3 m
  // takes about 7.7 of the 9 s.
  EXPECT_EQ(seen, "143c");

  // This is the one road out of node 0, so now there is no way at all and the mover has to wait.
  EXPECT_TRUE(NodeMoverUtils::Occupy(*other, {line[0], line[1]}));
  mover->Stop();
  mover->MoveNodes(line[0], line[1]);
  game.Run(1);
  EXPECT_TRUE(mover->IsWaitingForPathRetry());
  // Destroying the mover opens both roads, and the waiting one finds its way within 0.2 s.
  Destroy(other);  // who has closed both
  EXPECT_FALSE(NodeMoverUtils::IsOccupied({line[1], line[2]}));
  game.Run(0.2);
  EXPECT_FALSE(mover->IsWaitingForPathRetry());
}

TEST_F(NodeMoverTest, FollowsChangesOfTheNodeAheadAtOnceAndWaitsForAWay) {
  NodeMover* mover = NewMover(line[0]);
  mover->MoveNodes(line[0], line[2], Tell(line));
  game.Run(1);
  line.Disconnect(0, 1);  // behind it: nothing happens
  EXPECT_EQ(seen, "");
  // Node 2 had no other road leading to it. The k comes at once, without a step of the game in
  // between.
  line.Disconnect(1, 2);
  EXPECT_EQ(seen, "k");
  EXPECT_TRUE(mover->IsWaitingForPathRetry());
  game.Run(1);
  EXPECT_TRUE(Near(mover->Owner().Position(), {5, 0, 0}, 1e-3f));
  // The plan starts from node 0, the last one it passed, though it stands 5 m further on. From
  // there it heads straight for node 4, a direction of (15, 0, 10).
  line.Connect(0, 4);
  line.Connect(4, 2);
  game.Run(1);  // it goes straight to the new next node
  EXPECT_TRUE(Near(glm::normalize(mover->Owner().Position() - glm::vec3(5, 0, 0)),
                   glm::normalize(glm::vec3(15, 0, 10)), 1e-3f));
  game.Run(6);
  EXPECT_EQ(seen, "k42c");
}

TEST_F(NodeMoverTest, NoticesAfterwardsWhatChangedWhileItWasDisabled) {
  NodeMover* mover = NewMover(line[0]);
  mover->MoveNodes(line[0], line[3]);
  game.Run(1);
  mover->Owner().SetActive(false);
  // A disabled mover does not react now. Enabled again, it needs about 6.7 s for the rest of the
  // way over node 4.
  line.Disconnect(1, 2);
  game.Run(1);
  EXPECT_TRUE(Near(mover->Owner().Position(), {5, 0, 0}, 1e-3f));
  mover->Owner().SetActive(true);
  game.Run(8);
  EXPECT_EQ(mover->LastAt(), line[3]);
}

TEST_F(NodeMoverTest, LeavesADeadEndOverItsReplacement) {
  // Node 3 has no road out. The replacement lets a plan begin at node 0, once smartMoveOnNoPath
  // allows it.
  line[3]->Owner().Add<OWNodeReplacement>([this](OWNodeReplacement& r) { r.node = line[0]; });
  NodeMover* mover = NewMover(line[3]);
  mover->MoveNodes(line[3], line[2], Tell(line));
  game.Run(1);
  EXPECT_TRUE(mover->IsWaitingForPathRetry());
  mover->smartMoveOnNoPath = true;
  // Node 0 is neither visited nor reported: 20 m straight to node 1 and 10 m to node 2 take 6 s.
  game.Run(6.5);
  EXPECT_EQ(seen, "12c");
}

TEST_F(NodeMoverTest, GoesStraightToTheRoadsAndFromThem) {
  NodeMover* mover = NewMover(line[0]);
  mover->Owner().SetPosition({0, 0, -5});
  // The way has three parts of 5, 10 and 5 m. Node 1 is passed after 3 s and the end after 4 s;
  // reaching node 0 is not reported.
  mover->MoveLinear(*line[0], *line[1], {10, 0, 5}, Tell(line));
  game.Run(3.5);
  EXPECT_EQ(seen, "1");
  game.Run(1);
  EXPECT_EQ(seen, "1c");
  EXPECT_TRUE(Near(mover->Owner().Position(), {10, 0, 5}));
}

TEST_F(NodeMoverTest, CallbacksMayStopItOrSendItElsewhere) {
  NodeMover* mover = NewMover(line[0]);
  const auto turnAround = std::make_shared<NodeMover::MoveParams>();
  // The new walk begins inside the callback of the old one. Nothing of the old walk may go on
  // afterwards, and just the new one writes to the string.
  turnAround->onSegmentCompleted = [&](const OWNodeSegment&) {
    mover->Stop();
    mover->MoveNodes(line[1], line[4], Tell(line));
    return false;
  };
  mover->MoveNodes(line[0], line[3], turnAround);
  game.Run(6);
  EXPECT_EQ(seen, "4c");
  EXPECT_EQ(mover->LastAt(), line[4]);

  const auto insist = std::make_shared<NodeMover::MoveParams>();
  // Stop calls this, which starts a walk while Stop is still at work. That walk has to end too, or
  // the mover would drive on.
  insist->onKill = {mover, [&] { mover->MoveNodes(line[4], line[3]); }};
  mover->MoveNodes(line[4], line[3], insist);
  game.Run(0.5);
  mover->Stop();  // also what has begun meanwhile
  EXPECT_EQ(mover->CurrTo(), nullptr);
  const glm::vec3 place = mover->Owner().Position();
  game.Run(1);
  EXPECT_EQ(mover->Owner().Position(), place);
}

// ---- traffic

TEST_F(NodeMoverTest, WaitsBehindAnotherOneAlsoWhenItPlansAnew) {
  NodeMover *slow = NewMover(line[0], 1), *fast = NewMover(line[0], 5);
  const auto gap = [&] { return slow->Owner().Position().x - fast->Owner().Position().x; };
  slow->MoveNodes(line[0], line[3]);
  game.Run(3);
  fast->MoveNodes(line[0], line[3]);
  // Frames are short because the gap depends on them: at 5 m/s one frame of 0.02 s is 0.1 m,
  // within the tolerance of 0.15.
  game.Run(2, 0.02f);
  EXPECT_TRUE(fast->ChainPaused());
  EXPECT_NEAR(gap(), 1, 0.15f);
  // Reports a change though none was made, so that the fast mover plans anew. It must not lose
  // sight of the slow one by that.
  line[1]->InvokeOnChanged();
  game.Run(2, 0.02f);
  EXPECT_NEAR(gap(), 1, 0.15f);
  // The same for switching it off and on.
  fast->Owner().SetActive(false);
  fast->Owner().SetActive(true);
  game.Run(20, 0.02f);  // over two nodes
  EXPECT_NEAR(gap(), 1, 0.15f);
  slow->Stop();  // it keeps its place
  game.Run(5, 0.02f);
  EXPECT_NEAR(gap(), 1, 0.15f);
  fast->passThrough = true;  // it need not wait any more
  game.Run(5);
  EXPECT_LT(gap(), 0);
}

TEST_F(NodeMoverTest, OthersWaitForItAlsoWhereItWasBefore) {
  NodeMover *slow = NewMover(line[0], 1), *fast = NewMover(line[0], 5);
  slow->MoveNodes(line[0], line[1]);
  game.Run(10.1);
  slow->Stop();
  // Put back to the start, it drives the same road a second time. Its earlier passage must not
  // hide it from the one that follows.
  slow->Owner().SetPosition(line[0]->Pos());
  slow->MoveNodes(line[0], line[1]);
  game.Run(3);
  fast->MoveNodes(line[0], line[1]);
  game.Run(3, 0.02f);
  EXPECT_NEAR(slow->Owner().Position().x - fast->Owner().Position().x, 1, 0.15f);
}

TEST_F(NodeMoverTest, OfTwoAtTheSamePlaceTheFirstWaits) {
  // Both stand at 0 with equal speed, so neither is ahead. The one sent later goes first; without
  // such a rule both might wait.
  NodeMover *first = NewMover(line[0]), *second = NewMover(line[0]);
  first->MoveNodes(line[0], line[1]);
  second->MoveNodes(line[0], line[1]);
  game.Run(1, 0.02f);
  EXPECT_NEAR(second->Owner().Position().x - first->Owner().Position().x, 1, 0.15f);
}

TEST_F(NodeMoverTest, WaitsForNobodyOnTheOtherSideOfANarrowRing) {
  const Roads ring({{0, 0, 0}, {30, 0, 0}, {30, 0, 4}, {0, 0, 4}}, {{0, 1}, {1, 2}, {2, 3}, {3, 0}});
  NodeMover *longOne = NewMover(ring[0]), *other = NewMover(ring[0]);
  // A length of 8 lies between the two distances: 7.2 m straight across from the corner but 10 m
  // along the ring. Measured straight, the other mover would be held up.
  longOne->length.y = 8;
  longOne->MoveNodes(ring[0], ring[3]);
  game.Run(8);
  longOne->Stop();  // 10 m behind the first corner, and 7 m away from it
  other->MoveNodes(ring[0], ring[1]);
  game.Run(7);
  EXPECT_EQ(other->SegmentsCompleted(), 1);
}

TEST_F(NodeMoverTest, WaitsForThoseWhoCrossItsWayIfItHasAWidth) {
  // The roads cross at (10, 0, 0) without a common node, so following the same road can not tell
  // them of each other.
  const Roads crossing({{0, 0, 0}, {20, 0, 0}, {10, 0, -10}, {10, 0, 10}}, {{0, 1}, {2, 3}});
  const auto newCar = [&](int at) {
    auto* mover = game.Spawn<NodeMover>([](NodeMover& m) {
      m.length = {1, 1};
      m.width = 1;
    });
    mover->Owner().SetPosition(crossing[at]->Pos());
    return mover;
  };
  NodeMover *one = newCar(0), *other = newCar(2);
  one->MoveNodes(crossing[0], crossing[1]);
  game.Run(0.2);  // the other one comes a little later
  other->MoveNodes(crossing[2], crossing[3]);
  float nearest = 100;
  for (int i = 0; i < 300; ++i) {
    game.Step(0.02f);
    nearest = std::min(nearest, glm::distance(one->Owner().Position(), other->Owner().Position()));
  }
  EXPECT_GT(nearest, 1);
  // One finished segment for each: whoever waited has gone on afterwards.
  EXPECT_EQ(one->SegmentsCompleted() + other->SegmentsCompleted(), 2) << "nobody waits for ever";
}

TEST_F(NodeMoverTest, StandsStillWhileItWaitsAlsoIfFramesAreNotEquallyLong) {
  const auto newCar = [&](glm::vec3 place) {
    auto* mover = game.Spawn<NodeMover>([](NodeMover& m) {
      m.length = {1, 1};
      m.width = 1;
    });
    // Facing along the road from the start, the car need not turn first.
    mover->Owner().SetPose(place, engine::LookRotation(engine::kRight));
    return mover;
  };
  newCar({20, 0, 0});
  NodeMover* mover = newCar(line[0]->Pos());
  mover->MoveNodes(line[0], line[3]);
  // Frames of 1 ms and 60 ms take turns. The loop ends as soon as the mover is held up by the
  // parked car.
  for (int i = 0; i < 300 && !mover->Blocker(); ++i) game.Step(i % 2 ? 0.001f : 0.06f);
  const glm::vec3 place = mover->Owner().Position();
  for (int i = 0; i < 20; ++i) {
    game.Step(i % 2 ? 0.06f : 0.001f);
    ASSERT_TRUE(mover->Blocker());
  }
  // Compared exactly, not with a tolerance: even a small creep in one of the 20 frames would fail.
  EXPECT_EQ(mover->Owner().Position(), place);
}

TEST_F(NodeMoverTest, LetsOutWhoeverComesFromWhereItGoes) {
  // A road, and a lane that ends beside it.
  const Roads roads({{-12, 0, 0}, {0, 0, 0}, {12, 0, 0}, {0, 0, -8}}, {{0, 1}, {1, 2}, {1, 3}, {3, 1}});
  const auto newCar = [&](int at, glm::vec3 ahead) {
    auto* mover = game.Spawn<NodeMover>([](NodeMover& m) {
      m.length = {1.5f, 1.5f};
      m.width = 1.4f;
    });
    mover->Owner().SetPose(roads[at]->Pos(), engine::LookRotation(ahead));
    return mover;
  };
  NodeMover *in = newCar(0, engine::kRight), *out = newCar(3, engine::kForward);
  in->MoveNodes(roads[0], roads[3]);
  out->MoveNodes(roads[3], roads[2]);
  float nearest = 100;
  for (int i = 0; i < 500; ++i) {
    game.Step(0.02f);
    nearest = std::min(nearest, glm::distance(in->Owner().Position(), out->Owner().Position()));
  }
  EXPECT_GT(nearest, 2);
  // Two segments for each of them, so both have arrived.
  EXPECT_EQ(in->SegmentsCompleted() + out->SegmentsCompleted(), 4);
}

TEST_F(NodeMoverTest, BacksOutOfAPlaceWithoutRoomToTurn) {
  const Roads bay({{0, 0, 0}, {6, 0, 0}, {0, 0, 6}}, {{0, 1}, {1, 0}, {0, 2}});
  // Whoever leaves this node first drives backwards.
  bay[1]->backOut = true;
  NodeMover* mover = NewMover(bay[0]);
  mover->MoveNodes(bay[0], bay[1]);
  game.Run(2);
  mover->MoveNodes(bay[1], bay[2]);
  game.Run(1);
  // After 1 s it has come back more than 4 m but still faces right, into the bay. It turns after
  // node 0.
  EXPECT_LT(mover->Owner().Position().x, 2);
  EXPECT_TRUE(Near(mover->Owner().Forward(), engine::kRight));
  game.Run(2);
  EXPECT_TRUE(Near(mover->Owner().Position(), {0, 0, 6}));
  EXPECT_TRUE(Near(mover->Owner().Forward(), engine::kForward));
}

TEST_F(NodeMoverTest, NeedsNoRoomBehindThePlaceWhereItWillStand) {
  const Roads road({{0, 0, 0}, {10, 0, 0}}, {{0, 1}});
  const auto newCar = [&](float x) {
    auto* mover = game.Spawn<NodeMover>([](NodeMover& m) {
      m.length = {1, 1};
      m.width = 1;
    });
    mover->Owner().SetPose({x, 0, 0}, engine::LookRotation(engine::kRight));
    return mover;
  };
  // It stands 2.1 m from the end of the road, barely more than the two lengths of 1 together. The
  // driver must still get to the end.
  newCar(12.1f);  // rests just behind the end of the road
  NodeMover* driver = newCar(0);
  driver->MoveNodes(road[0], road[1]);
  game.Run(5);
  EXPECT_EQ(driver->SegmentsCompleted(), 1);
}

namespace {

/// Twenty vehicles of different speeds that go round a ring of 75 m for ever.
struct Ring {
  static constexpr int kNodes = 24, kMovers = 20;

  // Speeds run from 2 to 6.75 m/s. Since 7 and 20 have no common factor, i * 7 % 20 takes each
  // value from 0 to 19 once and mixes slow and fast ones round the ring.
  Ring() : roads(Places(), Ways()) {
    for (int i = 0; i < kMovers; ++i) {
      auto* mover = game.Spawn<NodeMover>(
          [i](NodeMover& m) { m.moveSpeed = 2 + 0.25f * static_cast<float>(i * 7 % 20); });
      mover->Owner().SetPosition(roads[i]->Pos());
      movers.push_back(mover);
      Send(*mover, roads[i]);
    }
  }
  static std::vector<glm::vec3> Places() {
    std::vector<glm::vec3> places;
    for (int i = 0; i < kNodes; ++i) {
      const float angle = static_cast<float>(i) / kNodes * 2 * std::numbers::pi_v<float>;
      places.push_back({12 * std::sin(angle), 0, 12 * std::cos(angle)});
    }
    return places;
  }
  static std::vector<Roads::Pair> Ways() {
    std::vector<Roads::Pair> ways;
    // The ring runs in one direction, and the remainder joins the last node to the first.
    for (int i = 0; i < kNodes; ++i) ways.emplace_back(i, (i + 1) % kNodes);
    return ways;
  }
  // Sends a mover 11 nodes on, for example from node 20 to (20 + 11) % 24 = 7. On arrival it stops
  // and is sent again from there, without end. The callback keeps references to the ring and the
  // mover, so the ring must stay where it is.
  void Send(NodeMover& mover, OWNode* from) {
    const auto at = std::find(roads.nodes.begin(), roads.nodes.end(), from) - roads.nodes.begin();
    const auto params = std::make_shared<NodeMover::MoveParams>();
    params->onComplete = {&mover, [this, &mover] {
                            mover.Stop();
                            Send(mover, mover.LastAt());
                          }};
    mover.MoveNodes(from, roads[static_cast<int>(at + 11) % kNodes], params);
  }

  TestRuntime game;
  Roads roads;
  std::vector<NodeMover*> movers;
};

}  // namespace

TEST(Traffic, NobodyDrivesThroughAnotherOneOrStandsForEver) {
  Ring ring;
  std::vector<int> completed(Ring::kMovers, 0);
  for (int second = 1; second <= 300; ++second) {
    for (int frame = 0; frame < 30; ++frame) {
      ring.game.Step(1 / 30.0f);
      for (std::size_t a = 0; a < ring.movers.size(); ++a) {
        // Starting b below a looks at each pair once and leaves out a mover paired with itself.
        for (std::size_t b = 0; b < a; ++b) {
          ASSERT_GT(glm::distance(ring.movers[a]->Owner().Position(), ring.movers[b]->Owner().Position()),
                    0.7f)
              << a << " and " << b << " after " << second << " s";
        }
      }
    }
    // Every 15 s each mover must have finished at least one more segment. At 2 m/s, the slowest
    // speed, that time is enough for about nine of them.
    if (second % 15 != 0) continue;
    for (std::size_t i = 0; i < ring.movers.size(); ++i) {
      ASSERT_GT(ring.movers[i]->SegmentsCompleted(), completed[i]) << i << " after " << second << " s";
      completed[i] = ring.movers[i]->SegmentsCompleted();
    }
  }
}

TEST(Traffic, TheSameStepsLeadToTheSamePlaces) {
  std::vector<glm::vec3> places[2];
  for (std::vector<glm::vec3>& found : places) {
    // A fresh ring for each pass, gone before the next begins, so nothing carries over.
    Ring ring;
    ring.game.Run(60, 1 / 60.0f);
    for (const NodeMover* mover : ring.movers) found.push_back(mover->Owner().Position());
  }
  // Exact equality: the result may depend on nothing but the steps.
  EXPECT_EQ(places[0], places[1]);
}

TEST_F(NodeMoverTest, ComparesWays) {
  const Roads corner({{0, 0, 0}, {3, 0, 0}, {3, 0, 4}, {9, 9, 9}}, {{0, 1}, {1, 2}});
  // The result is not in metres: the way is 7 m long, and 25 is 9 + 16, the squares of its steps.
  // No way gives -1.
  EXPECT_EQ(NodeMoverUtils::FindPathLength(corner[0], corner[2]), 25);
  EXPECT_EQ(NodeMoverUtils::FindPathLength(corner[0], corner[0]), 0);
  EXPECT_EQ(NodeMoverUtils::FindPathLength(corner[2], corner[0]), -1);
  EXPECT_EQ(NodeMoverUtils::FindNearestPathableNode({9, 9, 9}, corner[2], corner.nodes), corner[2]);
  // The given node is the goal. Node 2 would be nearer to the position, but no road leads from it
  // to node 1.
  EXPECT_EQ(NodeMoverUtils::FindNearestPathableNode({9, 9, 9}, corner[1], corner.nodes), corner[1]);
  EXPECT_EQ(NodeMoverUtils::FindNearestPathableNode({0, 0, 0}, corner[3], {corner[0]}), nullptr);
}
