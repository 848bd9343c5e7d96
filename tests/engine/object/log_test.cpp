#include "engine/object/Log.h"

#include <gtest/gtest.h>

using namespace engine;

TEST(Log, PrintsWhatRepeatsOnceUnlessItIsVerbose) {
  const auto print = [](bool verbose) {
    SetLogVerbose(verbose);
    testing::internal::CaptureStderr();
    for (int i = 0; i < 2; ++i) {
      LogInfo("a tree fell");
      LogError("a tree fell");
      Log(LogLevel::Detail, "to the left");
    }
    return testing::internal::GetCapturedStderr();
  };
  EXPECT_EQ(print(false), "a tree fell\nerror: a tree fell\n");
  EXPECT_EQ(print(true),
            "a tree fell\nerror: a tree fell\nto the left\na tree fell\nerror: a tree fell\nto the left\n");
  SetLogVerbose(false);
}
