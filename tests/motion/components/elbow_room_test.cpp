/*
 * Lets several walkers cross each other's way and measures how near their figures come. Each mover
 * goes straight to its target, while the ElbowRoom sits on a figure below it and can shift that
 * figure aside without changing the mover's course. A test therefore checks two things: that the
 * least distance over the whole walk stays large enough, and that the figures end at their targets
 * again.
 */
#include "motion/components/ElbowRoom.h"

#include <gtest/gtest.h>

#include "motion/SimpleMover.h"
#include "tests/Near.h"
#include "tests/TestRuntime.h"

using ElbrinExtra::Pathing::SimpleMover;

namespace {

struct People : testing::Test {
  /// Somebody whose figure stands below his mover.
  SimpleMover* NewWalker(glm::vec3 at) {
    auto* mover = game.Spawn<SimpleMover>([](SimpleMover& one) { one.moveSpeed = 2; });
    mover->Owner().SetPosition(at);
    figures.push_back(engine::Spawn("figure", &mover->Owner()));
    figures.back()->Add<ElbowRoom>();
    return mover;
  }
  /// The least distance between any two figures, and a post, within some seconds.
  float Nearest(double seconds, const engine::SceneObject* post = nullptr) {
    float nearest = 100;
    for (double passed = 0; passed < seconds; passed += 0.05) {
      game.Step(0.05f);
      for (std::size_t a = 0; a < figures.size(); ++a) {
        if (post) nearest = std::min(nearest, glm::distance(post->Position(), figures[a]->Position()));
        // With b below a each pair is measured once and no figure against itself.
        for (std::size_t b = 0; b < a; ++b)
          nearest = std::min(nearest, glm::distance(figures[a]->Position(), figures[b]->Position()));
      }
    }
    return nearest;
  }

  TestRuntime game;
  std::vector<engine::SceneObject*> figures;
};

}  // namespace

TEST_F(People, StepAsideWhenTheyMeet) {
  NewWalker({0, 0, 0})->MoveTo({0, 0, 10});
  NewWalker({0, 0, 10})->MoveTo({0, 0, 0});  // face to face
  NewWalker({-5, 0, 5})->MoveTo({5, 0, 5});  // and across
  // All three would be at (0, 0, 5) after 2.5 s. The walks take 5 s at a speed of 2.
  EXPECT_GT(Nearest(5.1), 0.64f);
  EXPECT_TRUE(Near(figures[0]->Position(), {0, 0, 10}, 1e-3f)) << "he arrives in time";
}

TEST_F(People, WalkAroundWhatStandsInTheirWay) {
  auto* post = game.Spawn<ElbowRoom>([](ElbowRoom& room) { room.radius = 0.2f; });
  post->Owner().SetPosition({0, 0, 4});
  // Spawned first, so figures[0] is the one who waits and figures[1] the one who walks straight at
  // the post.
  SimpleMover* waiting = NewWalker({0.9f, 0, 4});
  NewWalker({0, 0, 0})->MoveTo({0, 0, 8});
  EXPECT_GT(Nearest(4.1, &post->Owner()), 0.5f);
  EXPECT_TRUE(Near(figures[0]->Position(), waiting->Owner().Position())) << "who stands there stays";
  EXPECT_TRUE(Near(figures[1]->Position(), {0, 0, 8}, 1e-3f));
}
