#pragma once
#include "app/world/ResourceProxy.h"
#include "app/world/Universe.h"
#include "app/world/World.h"
#include "app/world/WorldStatistics.h"
#include "engine/content/Content.h"
#include "model/idle/FactoryParameters.h"
#include "services/persistence/time/TimeController.h"
#include "tests/TestRuntime.h"
#include "tests/app/world/TestSave.h"
#include "utility/runtime/Executor.h"

/// Answers with the time of the test's clock, or not at all.
struct TestTimeServer : Corvane::ITimeServer {
  std::string Name() const override { return "test"; }
  Corvane::TimeTask GetTimeAsync() override {
    return [this] {
      return std::optional(isDown ? Corvane::kNoTime : engine::Clock::Current().UtcNow() + ahead);
    };
  }
  engine::TimeSpan ahead;
  bool isDown = false;
};

/// Two worlds without managers. Give them what a test needs, then Start.
class TestUniverse : public TestRuntime {
 public:
  using World = Corvane::Idle::World;
  using Universe = Corvane::Idle::Universe;

  /// `save` is what an earlier game has left, a moment ago.
  explicit TestUniverse(const TestSave* save = nullptr) {
    if (save) {
      std::filesystem::copy(save->folder, folder, std::filesystem::copy_options::recursive);
      clock.SetUtc(save->now);
    }
    Spawn<Executor>();
    timeServer = std::make_shared<TestTimeServer>();
    Corvane::TimeController::ServerPool().fill(timeServer);
    main = MakeWorld("main");
    event = MakeWorld("event");
    universe = engine::Content::Current().Make<Universe>([this](Universe& one) {
      one.worlds = {main, event};
    });
  }

  void Start() {
    SynchronizeClock();
    Spawn<ResourceProxy>([this](ResourceProxy& proxy) { proxy.universe = universe; });
    Universe::Initialize();
    for (int i = 0; i < 100 && !universe->Current(); ++i) Step(0.1f);
  }
  void SynchronizeClock() {
    Corvane::TimeController::Instance().Synchronize();
    while (Corvane::TimeController::Instance().CurrentState() == Corvane::TimeController::State::Synching) {
      Step(0.1f);
    }
  }

  World* MakeWorld(const char* name) {
    engine::Content& content = engine::Content::Current();
    return content.Make<World>([&](World& world) {
      world.id = name;
      world.dataName = std::string(name) + ".dat";
      world.parameters = content.Make<FactoryParameters>();
      world.statistics = content.Make<WorldStatistics>();
      world.prestigeBoost.prestiges.resize(3);
      for (int i = 0; i < 3; ++i) {
        auto& level = world.prestigeBoost.prestiges[static_cast<std::size_t>(i)];
        level.cost = 1000 * i;
        level.reputationCost = 10 * i;
        level.multiplier = 1 + i;
      }
    });
  }

  World* main;
  World* event;
  Universe* universe;
  std::shared_ptr<TestTimeServer> timeServer;
};
