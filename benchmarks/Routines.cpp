// uses: engine/scene
#include <memory>
#include <vector>

#include "benchmarks/Compare.h"
#include "engine/base/Random.h"
#include "engine/scene/Runtime.h"

using namespace engine;

namespace {

constexpr int kCount = 100'000;
constexpr float kFrame = 1 / 60.0f;

struct Worker : Component {
  Routine Work(float seconds) {
    // Never ends by itself: after each wait it does its bit of work and waits again, so the number
    // of waiting routines stays at kCount.
    for (;;) {
      co_await Seconds(seconds);
      Keep(seconds);
    }
  }
};

/// The peer's: it is asked every frame, and does its work when the time has come.
struct Sleeper {
  explicit Sleeper(float seconds) : seconds(seconds), end(seconds) {}
  virtual ~Sleeper() = default;
  virtual bool IsOver(double now) const { return now >= end; }
  float seconds;
  double end;
};

}  // namespace

int main() {
  Runtime game;
  auto* worker = Spawn("worker")->Add<Worker>();
  std::vector<std::unique_ptr<Sleeper>> sleepers;
  // A fixed seed gives the same waiting times in every run.
  Random random(3);
  for (int i = 0; i < kCount; ++i) {
    // Both sides get the same time. Between 1 and 60 seconds at 60 frames a second, some 115 of
    // the 100,000 come due in an average frame; the others only wait.
    const float seconds = random.Range(1.0f, 60.0f);
    worker->StartRoutine(worker->Work(seconds));
    sleepers.push_back(std::make_unique<Sleeper>(seconds));
  }
  double now = 0;
  Compare(
      "a frame of 100000 waiting routines", 10, [&] { game.Frame(kFrame); },
      [&] {
        now += kFrame;
        for (const auto& sleeper : sleepers) {
          if (!sleeper->IsOver(now)) continue;
          Keep(sleeper->seconds);
          // The next end is counted from this frame and not from the old end.
          sleeper->end = now + sleeper->seconds;
        }
      });
}
