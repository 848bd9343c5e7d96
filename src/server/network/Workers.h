#pragma once
#include <condition_variable>
#include <deque>
#include <functional>
#include <list>
#include <mutex>
#include <thread>
#include <vector>

namespace Corvane::Server {

/// Threads for work that waits. They begin when they are needed, and whoever has worked last goes on first:
/// the processor still knows his memory.
class Workers {
 public:
  explicit Workers(std::size_t most) : most_(most) {}
  /// Returns when all is done.
  ~Workers();
  /// Where the system gives no more threads, those that there are have to do; without any it throws.
  void Do(std::function<void()> work);

 private:
  struct Worker {
    std::function<void()> work;
    std::condition_variable wake;
    std::thread thread;
  };
  void Run(Worker& worker);

  const std::size_t most_;
  std::mutex mutex_;  // for what follows
  std::list<Worker> workers_;
  std::vector<Worker*> idle_;
  std::deque<std::function<void()>> waiting_;
  bool isEnding_ = false;
};

}  // namespace Corvane::Server
