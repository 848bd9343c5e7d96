#pragma once
#include <stdlib.h>

#include <algorithm>
#include <concepts>
#include <filesystem>
#include <mutex>
#include <string>
#include <thread>
#include <vector>

#include "engine/object/Log.h"
#include "engine/platform/Files.h"
#include "engine/scene/Runtime.h"
#include "engine/time/Clock.h"

/// What a test has around it: a clock that it moves, a log that it can read, an empty data folder.
struct TestSurroundings {
  TestSurroundings()
      : clockScope_(clock), sink_(engine::SetLogSink([this](const engine::LogLine& line) { Hear(line); })) {
    std::string name = (std::filesystem::temp_directory_path() / "timbrex-test-XXXXXX").string();
    folder = mkdtemp(name.data());
    engine::SetDataFolder(folder);
  }
  ~TestSurroundings() {
    engine::SetLogSink(std::move(sink_));
    std::error_code ignored;
    std::filesystem::remove_all(folder, ignored);
  }
  TestSurroundings(const TestSurroundings&) = delete;

  /// The test reads its log without a lock, so lines of other threads wait for its own next one, for the end
  /// of a frame, or for this.
  void HearOthers() {
    const std::lock_guard guard(lock_);
    for (const engine::LogLine& line : others_) Write(line);
    others_.clear();
  }
  bool HasLogged(std::string_view part) {
    HearOthers();
    return std::any_of(log.begin(), log.end(),
                       [part](const std::string& line) { return line.find(part) != std::string::npos; });
  }

  engine::ScriptedClock clock;
  std::vector<std::string> log;
  std::vector<engine::LogLevel> levels;  // of the same lines
  std::filesystem::path folder;

 private:
  void Hear(const engine::LogLine& line) {
    if (std::this_thread::get_id() == thread_) {
      HearOthers();
      return Write(line);
    }
    const std::lock_guard guard(lock_);
    others_.push_back(line);
  }
  void Write(const engine::LogLine& line) {
    log.push_back(line.text);
    levels.push_back(line.level);
  }

  const std::thread::id thread_ = std::this_thread::get_id();
  std::mutex lock_;
  std::vector<engine::LogLine> others_;
  engine::ClockScope clockScope_;
  engine::LogSink sink_;
};

/// A game of one's own for a test.
class TestRuntime : public TestSurroundings, public engine::Runtime {
 public:
  explicit TestRuntime(std::uint64_t seed = 1) : Runtime(seed) {}

  /// A new object with one component; `setup` fills its fields before it wakes.
  template <class T, std::invocable<T&> F> T* Spawn(F&& setup) {
    return engine::Spawn("test")->Add<T>(std::forward<F>(setup));
  }
  template <class T> T* Spawn(std::string_view name = "test") { return engine::Spawn(name)->Add<T>(); }

  void Step(float seconds) {
    clock.Advance(seconds);
    Frame(seconds);
    HearOthers();
  }
  void Run(double seconds, float frame = 0.1f) {
    for (double passed = 0; passed + frame / 2 < seconds; passed += frame) Step(frame);
  }
};
