/*
 * Walks the announced events hour by hour through three weeks that cross a new year, and checks
 * that they never overlap.
 */
#include "services/persistence/server/host/EventFiles.h"

#include <gtest/gtest.h>

#include <nlohmann/json.hpp>
#include <set>

using engine::DateTime;
using engine::TimeSpan;
namespace EventFiles = Corvane::Server::EventFiles;

TEST(EventFiles, AnnounceOneEventAWeek) {
  constexpr double kHour = 3600;
  std::set<std::string> ids, ladders;
  int running = 0;
  for (int hour = 0; hour < 3 * 7 * 24; ++hour) {
    const DateTime now = DateTime::Of(2026, 12, 20) + TimeSpan::FromSeconds(hour * kHour);
    const double seconds = (now - DateTime::Of(1970, 1, 1)).TotalSeconds();
    int open = 0;
    for (const nlohmann::json& event : nlohmann::json::parse(EventFiles::Read(EventFiles::kList, now))) {
      const double start = event["start_time"], end = event["end_time"];
      EXPECT_LE(start - seconds, 24 * kHour);
      EXPECT_EQ(end - start, 96 * kHour);
      // The end is exclusive, so a whole event of 96 hours counts 96 times. The event cut off at
      // the start and the one at the end together make up one, giving 288 hours from four ids.
      if (seconds < start || seconds >= end) continue;
      ++open;
      ids.insert(event["id"]);
      ladders.insert(event["milestones"].dump());
    }
    EXPECT_LE(open, 1);
    running += open;
  }
  EXPECT_EQ(running, 3 * 96);
  EXPECT_EQ(ids.size(), 4u) << "one was open at the start";
  EXPECT_EQ(ladders.size(), 4u);
}
