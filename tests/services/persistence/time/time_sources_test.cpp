/*
 * Asks the web source and the NTP source over local sockets and compares what they return as text.
 * Ask repeats its look at the task until there is a result, and a source that fails returns the
 * year 1, which reads as kFailure. The log is emptied before each question, so its lines belong to
 * that one answer.
 */
#include <gtest/gtest.h>

#include <chrono>

#include "engine/text/Format.h"
#include "services/persistence/time/AdhocTimeServer.h"
#include "services/persistence/time/NtpTimeServer.h"
#include "tests/Loopback.h"
#include "tests/TestRuntime.h"

using namespace Corvane;

namespace {

struct TimeSources : testing::Test {
  TestSurroundings surroundings;

  static std::string Ask(ITimeServer& server) {
    const TimeTask task = server.GetTimeAsync();
    // Real time on a steady clock, as the sockets do not follow a game clock. A source that never
    // finishes ends as "no answer", which no test takes for a failure that was reported.
    const auto end = std::chrono::steady_clock::now() + std::chrono::seconds(10);
    while (std::chrono::steady_clock::now() < end) {
      if (const auto time = task()) return engine::ToText(*time, "yyyy-MM-dd HH:mm:ss.fff");
      usleep(200);
    }
    return "no answer";
  }
};

constexpr const char* kFailure = "0001-01-01 00:00:00.000";

}  // namespace

TEST_F(TimeSources, ReadTheWebAnswer) {
  const struct {
    // The body decides and not the status: a 500 with a usable time is accepted. The time has to
    // be text, so the bare number is refused, and 1e300 is a number but lies outside the range of
    // dates.
    const char *body, *status, *time, *log;
  } cases[] = {{R"({"t": "1700102528.5", "x": [1]})", "200 OK", "2023-11-16 02:42:08.500", ""},
               {R"({"t": "1700102528"})", "500 Internal Server Error", "2023-11-16 02:42:08.000", ""},
               {R"({"t": 1700102528})", "200 OK", kFailure, "Invalid time"},
               {R"({"t": "soon"})", "200 OK", kFailure, "Invalid time"},
               {R"({"t": "1e300"})", "200 OK", kFailure, "Invalid time"},
               {R"(["t"])", "200 OK", kFailure, "Invalid response"},
               {R"({"time": "1700102528"})", "200 OK", kFailure, "Invalid response"},
               {"<html>", "404 Not Found", kFailure, "Invalid response"}};
  for (const auto& one : cases) {
    const Loopback web(Loopback::Kind::Http, HttpAnswer(one.body, one.status));
    AdhocTimeServer server(web.Url());
    surroundings.log.clear();
    EXPECT_EQ(Ask(server), one.time) << one.body;
    // A failure is logged exactly once and a success not at all.
    EXPECT_EQ(surroundings.log.size(), *one.log ? 1u : 0u) << one.body;
    EXPECT_TRUE(surroundings.HasLogged(one.log) || !*one.log) << one.body;
  }
}

TEST_F(TimeSources, ReadTheNetworkTimeProtocol) {
  struct Case {
    std::string answer;
    const char* time;
  };
  // 3'909'091'328 less the 2'208'988'800 seconds from 1900 to 1970 is 1'700'102'528, the moment
  // used in the web test.
  const std::string good = NtpAnswer(3'909'091'328, 0);
  // Changes one byte of a good answer, so that each refusal has a single cause.
  const auto with = [good](std::size_t at, char byte) { return std::string(good).replace(at, 1, 1, byte); };
  // The fraction counts in parts of 2^32, so 0x8000'0000 is half a second. The seconds run out in
  // February 2036 and start again at 0, so small counts belong after that: 1'000'000 is 11 days,
  // 13:46:40 later. Seconds and fraction both 0 mean that no time was given.
  const Case cases[] = {{NtpAnswer(3'909'091'328, 0x8000'0000), "2023-11-16 02:42:08.500"},
                        {NtpAnswer(0xFFFF'FFFF, 0), "2036-02-07 06:28:15.000"},
                        {NtpAnswer(0, 0x8000'0000), "2036-02-07 06:28:16.500"},
                        {NtpAnswer(1'000'000, 0), "2036-02-18 20:14:56.000"},
                        {NtpAnswer(0, 0), kFailure},
                        {good.substr(0, 47), kFailure},
                        {with(0, 0x1B), kFailure},    // a question
                        {with(0, '\xDC'), kFailure},  // a server that has lost the time
                        {with(1, 0), kFailure},       // ... that wants to be left alone
                        {with(1, 16), kFailure},      // ... that never had it
                        {with(24, 'x'), kFailure}};   // the answer to somebody else
  for (const auto& one : cases) {
    const Loopback host(Loopback::Kind::Datagram, one.answer);
    NtpTimeServer server("127.0.0.1", host.Port());
    surroundings.log.clear();
    EXPECT_EQ(Ask(server), one.time);
    // The log and the result must agree: a line exactly when the time is the failure.
    EXPECT_EQ(surroundings.HasLogged("[Corvane.NtpTimeServer] "), one.time == std::string_view(kFailure));
  }
}

TEST_F(TimeSources, FailWhenNobodyIsThere) {
  AdhocTimeServer web("http://127.0.0.1:1/time");
  // Nothing is expected to listen on port 1, and names under .invalid are reserved and never
  // resolve. Both have to fail before Ask runs out of time.
  NtpTimeServer host("127.0.0.1", 1), unknown("no.such.host.invalid");
  for (ITimeServer* server : {static_cast<ITimeServer*>(&web), static_cast<ITimeServer*>(&host),
                              static_cast<ITimeServer*>(&unknown)}) {
    surroundings.log.clear();
    EXPECT_EQ(Ask(*server), kFailure) << server->Name();
    EXPECT_EQ(surroundings.log.size(), 1u) << server->Name();
  }
}
