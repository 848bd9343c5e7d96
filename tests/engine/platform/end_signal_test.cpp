#include "engine/platform/EndSignal.h"

#include <gtest/gtest.h>

#include <csignal>
#include <cstdlib>

using namespace engine;

TEST(EndSignal, SecondOneEndsTheGameUnlessItIsTheLogThatIsLost) {
  const auto hearTwice = [](int signal) {
    HearEndSignals();
    std::raise(signal);
    std::raise(signal);
    std::_Exit(IsToldToEnd() ? 0 : 1);
  };
  EXPECT_EXIT(hearTwice(SIGPIPE), testing::ExitedWithCode(0), "");
  EXPECT_EXIT(hearTwice(SIGTERM), testing::KilledBySignal(SIGTERM), "");
}
