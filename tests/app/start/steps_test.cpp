#include "app/start/Steps.h"

#include <gtest/gtest.h>

TEST(Steps, KeepUpWithTheClockUnlessTheMachineSlept) {
  const struct {
    double passed;
    int count;
    float seconds;
  } cases[] = {{0, 1, 0},     {0.016, 1, 0.016f}, {0.25, 1, 0.25f}, {0.3, 2, 0.15f},
               {2, 8, 0.25f}, {2.1, 1, 0.25f},    {4000, 1, 0.25f}};
  for (const auto& [passed, count, seconds] : cases) {
    const Steps steps(passed);
    EXPECT_EQ(steps.count, count) << passed;
    EXPECT_FLOAT_EQ(steps.seconds, seconds) << passed;
  }
}
