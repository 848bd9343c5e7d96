// uses: utility/runtime
#include <memory>
#include <vector>

#include "benchmarks/Compare.h"
#include "engine/scene/Runtime.h"
#include "utility/runtime/Updater.h"

using namespace ElbrinExtra;

namespace {

// Of two kinds, or the compiler would guess what the plain loop calls.
struct Timer : engine::Object, IUpdatee {
  float time = 0;
  void DoUpdate(float dt, UpdateType, bool) override { time += dt; }
};
struct Countdown : engine::Object, IUpdatee {
  float time = 1e9f;
  void DoUpdate(float dt, UpdateType, bool) override { time -= dt; }
};

}  // namespace

int main() {
  engine::Runtime game;
  // Owns the objects; the list below only points to them, so this one must last as long as the
  // measuring.
  std::vector<std::shared_ptr<engine::Object>> owned;
  std::vector<IUpdatee*> plain;
  const auto add = [&](const auto& made) {
    owned.push_back(made);
    plain.push_back(made.get());
    Updater::Register(made);
  };
  // Each turn adds one of each kind, so the 20,000 updatees alternate and so do the functions
  // called.
  for (int i = 0; i < 10'000; ++i) {
    add(engine::Make<Timer>());
    add(engine::Make<Countdown>());
  }
  // Both sides update the very same objects, so the difference is what the service adds around
  // each call.
  AtMost(
      "a frame of the tick service, 20000", 1.5, [&] { game.Frame(0.01f); },
      [&] {
        for (IUpdatee* updatee : plain) updatee->DoUpdate(0.01f, UpdateType::Normal, false);
      });
}
