/*
 * Fetches the current events from inside the game, from a separate server process and from
 * hand-made HTTP answers, and checks the lists that come out. EventsGame sets up the clock, the
 * time servers and the address, and its Fetch steps the game until the callback has run. A fetch
 * involves a checksum and a list, whose addresses can be made to point to different servers. The
 * last test covers client calls that answer before they return.
 */
#include <gtest/gtest.h>

#include <set>

#include "engine/text/ParseTime.h"
#include "services/persistence/server/Api.h"
#include "services/persistence/server/Client.h"
#include "services/persistence/server/host/EventFiles.h"
#include "services/persistence/time/TimeController.h"
#include "tests/Loopback.h"
#include "tests/TestRuntime.h"
#include "tests/services/persistence/server/host/ServerProcess.h"
#include "utility/runtime/Executor.h"

using namespace Corvane;
using namespace Corvane::Server;
using Events = std::optional<std::vector<EventResponseData>>;

namespace {

// Takes the time from the game's own clock, so the synchronized time is the one a test has set and
// no network is needed.
struct OwnTimeServer : ITimeServer {
  std::string Name() const override { return "test"; }
  TimeTask GetTimeAsync() override {
    return [] { return std::optional(engine::Clock::Current().UtcNow()); };
  }
};

/// A start of the game that knows the time and has its server there.
class EventsGame : public TestRuntime {
 public:
  explicit EventsGame(const std::string& server, const std::string& time = "2026-01-01T12:00") {
    engine::DateTime now;
    engine::ParseTime(time, now);
    clock.SetUtc(now);
    Spawn<Executor>();
    // The pool has to be filled, and the clock set, before Synchronize asks for the time.
    TimeController::ServerPool().fill(std::make_shared<OwnTimeServer>());
    TimeController::Instance().Synchronize();
    Api::URL() = server;
  }

  // No value means that no list came, while an empty vector means that one came but gave no
  // events. A missing answer would look like the former, hence the separate check of isDone.
  Events Fetch() {
    Events events;
    bool isDone = false;
    Client::GetChinaCurrentEvent([&](Events answer) {
      events = std::move(answer);
      isDone = true;
    });
    // Up to 20,000 steps make 20 seconds of game time. With a real server each step also sleeps
    // 200 microseconds, which gives it at least 4 seconds of real time to answer.
    for (int i = 0; i < 20'000 && !isDone; ++i) {
      Step(0.001f);
      if (Api::URL() != "local:") usleep(200);
    }
    EXPECT_TRUE(isDone);
    return events;
  }
};

/// A host with these two files.
class Host {
 public:
  Host(const std::string& list, const std::string& checksum)
      : server_(Loopback::Kind::Http, [list, checksum](const std::string& question) {
          // The space after the name ends the path in the request line, so only exactly that file
          // gets the checksum. Whatever else is asked for gets the list.
          return HttpAnswer(question.starts_with("GET /events.sum ") ? checksum : list);
        }) {}
  std::string Address() const { return "http://127.0.0.1:" + std::to_string(server_.Port()) + "/"; }

 private:
  Loopback server_;
};

// The fields mix their types on purpose: a numeric id, a flag as true and another as 1, and a time
// with a fraction. The second event has nothing but an id.
constexpr const char* kTwo = R"([{"id": 7, "client_event_id": "mill", "start_time": 100, "end_time": 200.5,
    "joined": true, "claimed": 1, "success": 0, "current_time": 5}, {"id": "next"}])";

}  // namespace

TEST(CurrentEvents, AreTheSameInsideTheGameAndFromItsServer) {
  std::set<std::string> ids;
  // The times lie one week apart. Four fetches must leave two ids: both servers agree within a
  // week, and the next week brings another.
  for (const char* time : {"2026-01-01T12:00", "2026-01-08T12:00"}) {
    const ServerProcess process(time);
    ASSERT_NE(process.Address(), "");
    for (const std::string& server : {std::string("local:"), process.Address()}) {
      SCOPED_TRACE(server + " at " + time);
      EventsGame game(server, time);
      const Events events = game.Fetch();
      ASSERT_TRUE(events);
      ASSERT_GT(events->size(), 8u) << "those of the last weeks, too";
      const EventResponseData& event = events->front();
      EXPECT_TRUE(event.IsSuccess);
      EXPECT_FALSE(event.AnyError());
      EXPECT_EQ(event.ClientEventId, "mill");
      EXPECT_NEAR(event.CurrentTime, TimeController::Instance().CurrentServerSecondsSinceEpoch(), 1);
      EXPECT_LE(event.StartTime, event.CurrentTime);
      EXPECT_GT(event.EndTime, event.CurrentTime);
      ASSERT_TRUE(event.MilestoneConfig);
      EXPECT_EQ(event.MilestoneConfig->size(), 10u);
      ids.insert(event.Id);
    }
  }
  EXPECT_EQ(ids.size(), 2u) << "a new one each week";
}

TEST(CurrentEvents, AreReadFromAListWithTheRightChecksum) {
  std::string inLines = EventFiles::Checksum(kTwo) + "\n";
  // Breaks the checksum after ten characters, besides the line break at its end. The events still
  // count as successful, so line feeds do not matter in the comparison.
  inLines.insert(10, "\n");
  const Host host(kTwo, inLines);
  EventsGame game(host.Address());
  const Events events = game.Fetch();
  ASSERT_TRUE(events);
  ASSERT_EQ(events->size(), 2u);
  const EventResponseData& first = events->front();
  EXPECT_TRUE(first.IsSuccess);
  EXPECT_EQ(first.Id, "7");
  EXPECT_EQ(first.StartTime, 100);
  EXPECT_EQ(first.EndTime, 200.5);
  // The list says 5, so this value does not come from there. 1e9 seconds after the epoch falls in
  // 2001, well before the clock's 2026.
  EXPECT_GT(first.CurrentTime, 1e9);
  // In the list "joined" is true and "claimed" is 1, and only the latter is taken as set. Its
  // "success" of 0 does not make the event a failed one either.
  EXPECT_FALSE(first.Joined) << "only a number says so";
  EXPECT_TRUE(first.Claimed);
  EXPECT_EQ(events->back().Id, "next");
  EXPECT_TRUE(game.HasLogged("GetCheckSum:GetResponseBody " + inLines));
  EXPECT_TRUE(game.HasLogged(std::string("EventGetCurrent: GetChinaCurrentEvent:GetResponseBody ") + kTwo));
}

TEST(CurrentEvents, TellWhatWentWrong) {
  const auto sum = [](const char* list) { return EventFiles::Checksum(list); };
  // An empty list gives no value, and one that cannot be used gives zero events, even if a single
  // element is wrong as in "[{}, 1]". A checksum that does not match keeps the number of events
  // but turns each into an error without an id. A carriage return is enough for that, unlike a
  // line feed.
  const struct {
    std::string list, checksum;
    int events;  // -1: no list
    const char* log;
  } cases[] = {{"", "x", -1, "invalid data"},
               {"{}", sum("{}"), 0, "Parse error"},
               {"[]", sum("[]"), 0, "Parse error"},
               {"[{}, 1]", sum("[{}, 1]"), 0, "Parse error"},
               {"<html>", sum("<html>"), 0, "Parse error"},
               {kTwo, "", 0, "Parse error"},
               {kTwo, sum("[]"), 2, ""},
               {kTwo, sum(kTwo) + "\r\n", 2, ""}};
  for (const auto& one : cases) {
    SCOPED_TRACE(one.list + " " + one.checksum);
    const Host host(one.list, one.checksum);
    EventsGame game(host.Address());
    const Events events = game.Fetch();
    EXPECT_EQ(events ? static_cast<int>(events->size()) : -1, one.events);
    EXPECT_TRUE(game.HasLogged(one.log));
    for (const EventResponseData& event : events.value_or(std::vector<EventResponseData>())) {
      EXPECT_TRUE(event.IsError);
      EXPECT_FALSE(event.IsSuccess);
      EXPECT_EQ(event.ErrorCode, ErrorCode::NoError);
      EXPECT_EQ(event.Id, "");
    }
  }
}

TEST(CurrentEvents, AreNoneWithoutAnAddressOrAnybodyThere) {
  const struct {
    const char *checksumServer, *listServer, *log;
  } cases[] = {{"", "", "[GetChinaCurrentEvent] Exception invalid url"},
               {"local:", "", "invalid url"},
               {"local:", "ftp://127.0.0.1/", "Get request error"},
               {"http://127.0.0.1:1/", "http://127.0.0.1:1/", "invalid data"}};
  for (const auto& one : cases) {
    SCOPED_TRACE(one.log);
    EventsGame game(one.checksumServer);
    // Asking once makes the checksum address stick, so the change of URL on the next line affects
    // just the list address. An address that came out empty is not kept, as the end of the loop
    // shows.
    Api::CHINA_CHECKSUM_URL();
    Api::URL() = one.listServer;
    EXPECT_FALSE(game.Fetch());
    EXPECT_TRUE(game.HasLogged(one.log));
    Api::URL() = "local:";
    EXPECT_NE(Api::CHINA_EVENT_URL(), "") << "what was missing is asked for again";
  }
}

TEST(CurrentEvents, AreNoneWhenOnlyTheListComes) {
  const Host host(kTwo, "");
  const Loopback silent(Loopback::Kind::Silent, "");
  EventsGame game("http://127.0.0.1:" + std::to_string(silent.Port()) + "/");
  Api::CHINA_CHECKSUM_URL();
  Api::URL() = host.Address();
  engine::HttpRequest::isPatient = true;
  const Events events = game.Fetch();
  // The flag is static and would outlast the test, so it is put back before an assertion can leave
  // the function.
  engine::HttpRequest::isPatient = false;
  // Without a checksum the list is still fetched, but none of its events are used: the result has
  // a value and is empty.
  ASSERT_TRUE(events) << "it is asked for, too";
  EXPECT_TRUE(events->empty());
}

TEST(Client, AnswersWithinTheCallWhatNoServerHasToKnow) {
  TestRuntime game;
  int good = 0, bad = 0;
  // The conditional picks the counter itself, which is then incremented.
  const auto count = [&](const ResponseData& data) { ++(data.IsSuccess && !data.AnyError() ? good : bad); };
  Client::JoinEvent("7", count);
  Client::UpdateEventScore("7", 5, count);
  Client::ClaimEventReward("7", count);
  EXPECT_EQ(good, 3);
  // Both this call and the redemption fail at once, without a step of the game, which makes the
  // two bad answers.
  Client::GetCurrentEvent(count);
  Client::RedeemEventReward("7", [&](const EventRedeemRewardResponseData& data) {
    EXPECT_TRUE(data.IsNetworkError);
    EXPECT_EQ(data.MilesReached, 0);
    ++bad;
  });
  EXPECT_EQ(bad, 2);
  EXPECT_TRUE(game.HasLogged("Cannot RedeemEventReward!"));
  // The callback may be left out.
  Client::JoinEvent("7");
}
