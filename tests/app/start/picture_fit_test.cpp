#include "app/start/PictureFit.h"

#include <gtest/gtest.h>

#include <functional>

#include "engine/render/Device.h"

namespace {

/// A machine whose pictures take as long as they have pixels, and a fifth more with smooth edges.
struct Machine {
  explicit Machine(double whole) : whole(whole) {}

  double whole;  // seconds for all pixels
  PictureFit fit;
  engine::Quality quality;
  double now = 100;
  int changes = 0;

  double Picture() const {
    return whole * quality.resolution * quality.resolution * (quality.smoothEdges ? 1.2 : 1);
  }
  void Draw(double took) {
    fit.Note(now, now + took);
    now += std::max(took, 1 / 60.0);
    const engine::Quality before = quality;
    fit.Apply(quality);
    changes += before.smoothEdges != quality.smoothEdges || before.resolution != quality.resolution;
  }
  void Play(double seconds) {
    for (const double end = now + seconds; now < end;) Draw(Picture());
  }
};

}  // namespace

TEST(PictureFit, GivesUpWhatIsSeenLeastUntilPicturesComeInTime) {
  const struct {
    double whole;
    bool smoothEdges;
    float resolution;
    int interval;
  } cases[] = {{0.01, true, 1, 1},     {0.029, true, 1, 1},   {0.032, false, 1, 1},
               {0.05, false, 0.8f, 1}, {0.1, false, 0.5f, 1}, {0.5, false, 0.5f, 2}};
  for (const auto& [whole, smoothEdges, resolution, interval] : cases) {
    Machine machine(whole);
    machine.Play(20);
    EXPECT_EQ(machine.quality.smoothEdges, smoothEdges) << whole;
    EXPECT_EQ(machine.quality.resolution, resolution) << whole;
    EXPECT_EQ(machine.fit.Interval(), interval) << whole;
  }
}

TEST(PictureFit, AFastMachineMayStumble) {
  Machine machine(0.005);
  for (int i = 0; i < 20; ++i) {
    machine.Draw(1.5);
    machine.Play(0.1);
    for (int k = 0; k < 10; ++k) machine.Draw(0.05);
    machine.Play(0.1);
  }
  EXPECT_EQ(machine.changes, 0);
}

TEST(PictureFit, TakesBackWhatFitsWithoutGoingToAndFro) {
  Machine machine(0.1);
  machine.Play(20);
  machine.whole = 0.01;
  machine.Play(60);
  EXPECT_TRUE(machine.quality.smoothEdges);
  EXPECT_EQ(machine.quality.resolution, 1);

  // Each step up looks possible, and is too much.
  machine.changes = 0;
  for (double end = machine.now + 3600; machine.now < end;) {
    machine.Draw(machine.quality.smoothEdges ? 0.04 : 0.015);
  }
  EXPECT_LT(machine.changes, 25);
}
