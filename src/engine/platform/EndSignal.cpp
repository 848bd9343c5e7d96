#include "engine/platform/EndSignal.h"

#include <csignal>
#include <initializer_list>

namespace engine {
namespace {

volatile std::sig_atomic_t isTold = 0;

}  // namespace

void HearEndSignals() {
  struct sigaction action {};
  action.sa_handler = [](int) { isTold = 1; };
  sigaction(SIGPIPE, &action, nullptr);  // every further line of the log raises it again, also while it saves
  action.sa_flags = static_cast<int>(SA_RESETHAND);
  for (const int signal : {SIGHUP, SIGINT, SIGTERM}) sigaction(signal, &action, nullptr);
}

bool IsToldToEnd() { return isTold; }

}  // namespace engine
