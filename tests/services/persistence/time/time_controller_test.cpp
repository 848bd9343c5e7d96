/*
 * Drives the TimeController through its sources on a game clock that the tests move themselves, so
 * hours of drift cost no real time. The fixture fills ServerPool with fake servers that fail until
 * a test gives them a time; Synchronize then asks them and game.Run lets the looks at their
 * answers happen. The listener counts how often the controller announces a result, failures
 * included. One test puts real sources on local sockets in the pool instead.
 */
#include "services/persistence/time/TimeController.h"

#include <gtest/gtest.h>

#include "services/persistence/time/AdhocTimeServer.h"
#include "services/persistence/time/NtpTimeServer.h"
#include "tests/Loopback.h"
#include "tests/TestRuntime.h"
#include "utility/runtime/Executor.h"
#include "utility/runtime/TimeUtils.h"

using namespace Corvane;
using engine::DateTime;
using State = TimeController::State;

namespace {

/// Answers on the second look; year 1 is a failure.
struct FakeServer : ITimeServer {
  explicit FakeServer(DateTime time) : time(time) {}
  DateTime time;
  int calls = 0;
  bool isSilent = false;
  std::string Name() const override { return "fake"; }
  TimeTask GetTimeAsync() override {
    ++calls;
    // An empty result means "not yet", while kNoTime is an answer that says "failed". Both fields
    // are read at each look and not when the question is put, so a test can still change an answer
    // that is under way; a silent look is not counted.
    return [this, looks = 0]() mutable { return isSilent || ++looks < 2 ? std::optional<DateTime>() : time; };
  }
};

struct Listener : engine::Object {
  int heard = 0;
  void Hear(TimeController*) { ++heard; }
};

struct TimeControllerTest : testing::Test {
  TimeControllerTest() {
    game.Spawn<Executor>();
    for (auto& server : TimeController::ServerPool()) {
      servers.push_back(std::make_shared<FakeServer>(kNoTime));
      // The pool and `servers` share each fake, so a test can set its time after the controller
      // has taken it.
      server = servers.back();
    }
    clock.Changed.Add<&Listener::Hear>(&listener);
    clock.trustsDevice = false;
  }

  TestRuntime game;
  TimeController& clock = TimeController::Instance();
  std::vector<std::shared_ptr<FakeServer>> servers;
  Listener listener;
  // An hour ahead of the device, so that a result shows which of the two clocks it came from.
  const DateTime now = game.clock.UtcNow() + engine::TimeSpan::FromSeconds(3600);
};

}  // namespace

TEST_F(TimeControllerTest, CountsOnFromTheTimeOfTheFirstSource) {
  servers[0]->time = now;
  clock.OptionalSynchronize();
  EXPECT_EQ(clock.CurrentState(), State::None) << "only a failure is worth another attempt";
  clock.Synchronize();
  // The second call falls into a synchronization that is under way and is absorbed: one question
  // and one announcement in all.
  clock.Synchronize();
  EXPECT_EQ(clock.CurrentState(), State::Synching);
  game.Run(0.2);
  EXPECT_TRUE(clock.Synced());
  EXPECT_EQ(servers[0]->calls, 1);
  EXPECT_EQ(listener.heard, 1);

  const DateTime start = clock.ServerNow(), localStart = clock.Now();
  const double localSeconds = clock.GetLocalSecondsSinceEpoch(clock.CurrentServerSeconds());
  EXPECT_NEAR(localSeconds, TimeUtils::CurrentSeconds(), 1e-3);
  // Only the date jumps. The controller counts the time that has passed since the answer, so 90
  // seconds later it is exactly 90 seconds further on.
  game.clock.SetUtc(DateTime::Of(2020, 1, 1));  // somebody cheats
  game.clock.Advance(90);
  EXPECT_EQ(clock.ServerNow() - start, engine::TimeSpan::FromSeconds(90));
  EXPECT_EQ(clock.Now() - localStart, engine::TimeSpan::FromSeconds(90));
  // The two counts differ in their start: this one runs from EpochUtc, the next from tick zero of
  // DateTime.
  EXPECT_NEAR(clock.CurrentServerSecondsSinceEpoch(),
              (clock.ServerNow() - TimeStamp::EpochUtc).TotalSeconds(), 1e-3);
  EXPECT_NEAR(clock.CurrentServerSeconds(), engine::TimeSpan{clock.ServerNow().ticks}.TotalSeconds(), 1e-3);
}

TEST_F(TimeControllerTest, FallsBackToTheDevicesClock) {
  clock.Synchronize();
  // There are five attempts of about a second each, the four sources and then the first again, so
  // the round is still open at 4.9 seconds and over by 6.9.
  game.Run(4.9);
  EXPECT_EQ(clock.CurrentState(), State::Synching) << "each failure costs a second";
  game.Run(2);
  EXPECT_EQ(clock.CurrentState(), State::NotSynced);
  EXPECT_EQ(clock.ServerNow(), game.clock.UtcNow());
  EXPECT_EQ(servers[0]->calls, 2) << "the first one is asked again at the end";
  for (int i = 1; i < 4; ++i) EXPECT_EQ(servers[i]->calls, 1);
  // The whole log is compared: one line for the round, and none for the single sources.
  EXPECT_EQ(game.log, std::vector<std::string>{"[Corvane.TimeController] Cannot get server time"});

  servers[0]->time = now;
  clock.OptionalSynchronize();
  game.Run(0.3);
  EXPECT_TRUE(clock.Synced());
  // The failure was announced as well, so this is the second time.
  EXPECT_EQ(listener.heard, 2);
}

TEST_F(TimeControllerTest, TrustsTheDeviceWhereThereIsNoOther) {
  clock.trustsDevice = true;
  servers[0]->time = game.clock.UtcNow() + engine::TimeSpan::FromSeconds(3600);
  clock.Synchronize();
  game.Run(1);
  // IsTold is narrower than Synced: it holds only while the time comes from a source and not from
  // the device.
  EXPECT_TRUE(clock.IsTold());
  servers[0]->time = kNoTime;  // the network goes
  clock.Synchronize();
  game.Run(0.3);
  EXPECT_TRUE(clock.Synced()) << "nobody waits for a network that is not there";
  EXPECT_FALSE(clock.IsTold());
  // The device's time is corrected by the 3600 seconds learned before, so losing the network does
  // not make the clock jump.
  EXPECT_NEAR((clock.ServerNow() - game.clock.UtcNow()).TotalSeconds(), 3600, 2);
  // The round goes on behind the device's time, so this source is still asked without another
  // call.
  servers[2]->time = game.clock.UtcNow();  // it comes back
  game.Run(3);
  EXPECT_TRUE(clock.IsTold());
  EXPECT_NEAR((clock.ServerNow() - game.clock.UtcNow()).TotalSeconds(), 0, 5);
  servers[2]->time = kNoTime;
  clock.Synchronize();
  game.Run(7);
  servers[0]->time = now;
  // Being synced does not hold this call back, as the time is only the device's own.
  clock.OptionalSynchronize();  // long after all have failed
  EXPECT_TRUE(clock.Synced()) << "the device's time is good meanwhile";
  game.Run(0.3);
  EXPECT_TRUE(clock.IsTold());
  servers[0]->time = kNoTime;

  // A date this old cannot be right, so even a trusted device is refused.
  game.clock.SetUtc(DateTime::Of(1970, 1, 1, 5));  // its battery was empty
  clock.Synchronize();
  game.Run(7);
  EXPECT_EQ(clock.CurrentState(), State::NotSynced);
}

TEST_F(TimeControllerTest, GoesOnToTheNextRealSource) {
  const Loopback web(Loopback::Kind::Http, HttpAnswer("{}"));
  // NTP counts from 1900. Less the 2'208'988'800 seconds up to 1970 this leaves 1'767'225'600, the
  // start of 2026.
  const Loopback host(Loopback::Kind::Datagram, NtpAnswer(3'976'214'400, 0));
  // The first source answers without a time and the second has nobody at its port, so only the
  // third can succeed.
  TimeController::ServerPool()[0] = std::make_shared<AdhocTimeServer>(web.Url());
  TimeController::ServerPool()[1] = std::make_shared<NtpTimeServer>("127.0.0.1", 1);
  TimeController::ServerPool()[2] = std::make_shared<NtpTimeServer>("127.0.0.1", host.Port());
  clock.Synchronize();
  // Game time alone would run out before a real socket has answered, so every step also waits in
  // real time. The limit ends the loop if no result comes.
  for (int i = 0; i < 20'000 && clock.CurrentState() == State::Synching; ++i) {
    game.Step(0.01f);
    usleep(2000);  // a busy machine needs a moment for its answers
  }
  EXPECT_TRUE(clock.Synced());
  EXPECT_EQ(clock.TimeStamp().SyncedServerTime(), DateTime::Of(2026, 1, 1));
  EXPECT_EQ(web.Calls(), 1);
  EXPECT_EQ(host.Calls(), 1);
  EXPECT_EQ(servers[3]->calls, 0);
}

TEST_F(TimeControllerTest, WaitsAFewSecondsForASilentNetworkAndTakesALateAnswer) {
  for (const auto& server : servers) server->isSilent = true;
  clock.Synchronize();
  game.Run(5.1);
  EXPECT_EQ(clock.CurrentState(), State::NotSynced);
  // Nobody calls Synchronize again: the old question is still looked at after the round has
  // failed, and its answer turns the failure into a success.
  servers[2]->time = now;
  servers[2]->isSilent = false;
  game.Run(0.3);
  EXPECT_TRUE(clock.Synced());
  EXPECT_EQ(clock.TimeStamp().SyncedServerTime(), now);
  EXPECT_EQ(listener.heard, 2);
}

TEST_F(TimeControllerTest, AsksOnceMoreBeforeItTrustsADeviceThatIsFarOff) {
  clock.trustsDevice = true;
  // Two days is too far from the device for one source to be believed, so the second has to
  // confirm it. Until then the device's time must not be announced either.
  servers[0]->time = servers[1]->time = game.clock.UtcNow() + engine::TimeSpan::FromSeconds(2 * 86400);
  clock.Synchronize();
  game.Run(3);
  EXPECT_TRUE(clock.IsTold());
  EXPECT_EQ(listener.heard, 1) << "the time that a player has set never counted";
}

TEST_F(TimeControllerTest, BelievesNobodyAloneWhoIsFarFromTheDevice) {
  constexpr double kYear = 365 * 86400, kNothing = 0;
  const struct {
    const char* what;
    std::array<double, 4> ahead;  // what the sources say; nothing is a failure
    // How far ahead of the device the result must be. The rows that fail come first, because after
    // a success the controller remembers the offset and a later failure would not return to 0.
    double counts;
  } cases[] = {{"the only one is wrong", {kYear, kNothing, kNothing, kNothing}, kNothing},
               {"they disagree", {kYear, kYear + 90, 2 * kYear, kYear + 180}, kNothing},
               {"the first one is wrong", {kYear, 3600, kNothing, kNothing}, 3600},
               {"the device is wrong", {kNothing, kYear, kNothing, kYear + 50}, kYear + 50}};
  for (const auto& one : cases) {
    SCOPED_TRACE(one.what);
    const DateTime device = game.clock.UtcNow();
    for (std::size_t i = 0; i < servers.size(); ++i) {
      const double ahead = one.ahead[i];
      servers[i]->time = ahead == kNothing ? kNoTime : device + engine::TimeSpan::FromSeconds(ahead);
    }
    clock.Synchronize();
    game.Run(7);
    EXPECT_EQ(clock.Synced(), one.counts != kNothing);
    EXPECT_NEAR((clock.ServerNow() - game.clock.UtcNow()).TotalSeconds(), one.counts, 5);
  }
}

TEST_F(TimeControllerTest, TakesNoAnswerThatLayThereWhileTheGameStoodStill) {
  servers[0]->time = game.clock.UtcNow();
  clock.Synchronize();
  // The first answer is an hour old when it is looked at. Taken as the present it would put the
  // clock 3600 seconds back, so it is dropped and the next source asked.
  game.clock.Advance(3600);
  servers[1]->time = game.clock.UtcNow();
  game.Run(2);
  EXPECT_TRUE(clock.Synced());
  EXPECT_NEAR((clock.ServerNow() - game.clock.UtcNow()).TotalSeconds(), 0, 3);
}

TEST_F(TimeControllerTest, RemembersHowFarTheDeviceIsAheadAndRefusesThePast) {
  const DateTime device = game.clock.UtcNow();
  servers[0]->time = device - engine::TimeSpan::FromSeconds(3600 * 24 * 400);  // a year before this version
  servers[1]->time = device + engine::TimeSpan::FromSeconds(3600);
  clock.Synchronize();
  game.Run(2);
  EXPECT_TRUE(clock.Synced());
  // Device minus server, hence negative when the server is ahead.
  EXPECT_NEAR(clock.DeviceAhead(), -3600, 2);
  servers[1]->time = kNoTime;  // the network goes
  clock.Synchronize();
  game.Run(7);
  EXPECT_EQ(clock.CurrentState(), State::NotSynced);
  // The failed round changes the state but not the offset.
  EXPECT_NEAR((clock.ServerNow() - game.clock.UtcNow()).TotalSeconds(), 3600, 2);
}
