#include <gtest/gtest.h>

#include "engine/base/Random.h"
#include "engine/tween/Tween.h"
#include "tests/TestRuntime.h"
#include "utility/runtime/EventDispatcher.h"
#include "utility/runtime/Logger.h"
#include "utility/runtime/ObjectExtensions.h"
#include "utility/runtime/OtherDelays.h"
#include "utility/runtime/SingletonMono.h"
#include "utility/runtime/Updater.h"

using namespace engine;
using namespace ElbrinExtra;
using Corvane::EventType;

// A small nursery in which everything that the runtime offers plays together.

namespace {

void Write(std::string_view format, const auto&... arguments) {
  Logger::Log(Format("{0:0.0}", Time().now), format, arguments...);
}

struct Nursery : SingletonMono<Nursery> {
  int planted = 0, sold = 0;
  void OnNewSingletonInstance() override { Write("the nursery opens"); }
};

/// Shoots up, grows while it lives, and is sold in the end.
struct Sapling : Component, IUpdatee {
  float size = 0;
  void OnWake() override {
    Write("{0} sprouts", Name());
    ScaleTo(Owner(), glm::vec3(2), 0.3f).OnComplete([this] { Write("{0} stands", Name()); });
    ObjectExtensions::QURNWait(*this, Random::Shared().Range(0.5f, 1.5f), false, [this] { Sell(); });
  }
  void OnEnable() override { Updater::Register(this); }
  void OnDisable() override { Updater::Unregister(this); }
  void DoUpdate(float dt, UpdateType, bool) override { size += dt * Random::Shared().Value(); }
  void Sell() {
    ++Nursery::Current()->sold;
    EventDispatcher::Instance().Dispatch(EventType::GoldChanged, size);
    DestroyLater(&Owner());
  }
  void OnDestroy() override { Write("{0} is gone", Name()); }
};

struct Gardener : Component {
  void OnStart() override {
    ObjectExtensions::QURNRepeatCall(
        *this,
        [](float, float) { Spawn(Format("sapling {0}", ++Nursery::Current()->planted))->Add<Sapling>(); }, 3,
        0.4f);
  }
};

struct Clerk : Component {
  const char* does = "";
  int priority = 0;
  void OnEnable() override {
    EventDispatcher::Instance().AddListener<&Clerk::OnGold>(EventType::GoldChanged, this, priority);
  }
  void OnGold(EventType, const Value& gold) { Write("{0} {1:0.000}", does, gold); }
};

std::vector<std::string> Play(std::uint64_t seed) {
  TestRuntime game(seed);
  Scenes::Current().Register("nursery", [] {
    Spawn("office")->Add<Clerk>([](Clerk& c) { c.does = "books", c.priority = 2; });
    Spawn("till")->Add<Clerk>([](Clerk& c) { c.does = "takes", c.priority = 1; });
    Spawn("nursery", nullptr, false)->Add<Nursery>();
    Spawn("gardener")->Add<Gardener>();
  });
  Scenes::Current().Load("nursery");
  game.Run(6.0);
  EXPECT_EQ(Nursery::Current()->planted, 8);
  EXPECT_EQ(Nursery::Current()->sold, 8);
  EXPECT_EQ(Scenes::Current().FindFirst<Sapling>(), nullptr);
  return game.log;
}

}  // namespace

TEST(Scene, PlaysTheSameForTheSameSeed) {
  const std::vector<std::string> log = Play(1);
  ASSERT_EQ(log.size(), 1 + 8 * 5u);
  EXPECT_EQ(log[0], "[0.1] the nursery opens");
  EXPECT_EQ(log[1], "[0.1] sapling 1 sprouts");
  EXPECT_EQ(log[2], "[0.4] sapling 1 stands");
  for (std::size_t i = 0; i < log.size(); ++i) {
    const std::size_t at = log[i].find("takes");
    if (at == std::string::npos) continue;
    EXPECT_EQ(log[i + 1], std::string(log[i]).replace(at, 5, "books")) << "by priority";
  }
  EXPECT_EQ(Play(1), log);
  EXPECT_NE(Play(2), log);
}
