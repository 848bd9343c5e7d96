#pragma once
#include <algorithm>
#include <chrono>
#include <cstdio>
#include <functional>

// The frame of a benchmark: our way of doing something beside a peer's, in turns, so that a busy machine
// slows both. Each prints a line: name, ours, peer, ratio, bar, and whether the bar is reached.

/// Makes the compiler believe that somebody looks at the value.
template <class T> void Keep(const T& value) { asm volatile("" : : "r"(&value) : "memory"); }

namespace compare {

using Work = std::function<void()>;

/// Seconds for each of `count` calls.
inline double Measure(const Work& work, int count) {
  const auto start = std::chrono::steady_clock::now();
  for (int i = 0; i < count; ++i) work();
  return std::chrono::duration<double>(std::chrono::steady_clock::now() - start).count() / count;
}

/// So many calls that they take about ten milliseconds.
inline int CallsWorthMeasuring(const Work& work) {
  int count = 1;
  while (count < (1 << 30) && Measure(work, count) * count < 0.01) count *= 2;
  return count;
}

inline void PrintTime(double seconds) {
  const char* unit = "s";
  for (const char* smaller : {"ms", "us", "ns"}) {
    if (seconds >= 1) break;
    seconds *= 1000;
    unit = smaller;
  }
  std::printf("%9.4g %-2s", seconds, unit);
}

struct Times {
  double ours = 1e9, peer = 1e9;  // the best of all turns
};

inline Times Run(const char* name, const Work& ours, const Work& peer, int turns = 15) {
  const int ourCalls = CallsWorthMeasuring(ours), peerCalls = CallsWorthMeasuring(peer);
  Times best;
  for (int turn = 0; turn < turns; ++turn) {
    best.ours = std::min(best.ours, Measure(ours, ourCalls));
    best.peer = std::min(best.peer, Measure(peer, peerCalls));
  }
  std::printf("%-40s", name);
  PrintTime(best.ours);
  PrintTime(best.peer);
  return best;
}

}  // namespace compare

/// Ours is to be at least `bar` times as fast as the peer. Both do the same work in one call.
inline void Compare(const char* name, double bar, const compare::Work& ours, const compare::Work& peer) {
  const compare::Times best = compare::Run(name, ours, peer);
  const double ratio = best.peer / best.ours;
  std::printf("%9.2f  >= %-5g %s\n", ratio, bar, ratio >= bar ? "ok" : "short");
}

/// Ours is to take at most `bar` times as long as the peer; the ratio printed is ours to the peer's. What
/// takes seconds needs few turns.
inline void AtMost(const char* name, double bar, const compare::Work& ours, const compare::Work& peer,
                   int turns = 15) {
  const compare::Times best = compare::Run(name, ours, peer, turns);
  const double ratio = best.ours / best.peer;
  std::printf("%9.2f  <= %-5g %s\n", ratio, bar, ratio <= bar ? "ok" : "short");
}
