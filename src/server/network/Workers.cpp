#include "server/network/Workers.h"

#include <system_error>
#include <utility>

namespace Corvane::Server {

void Workers::Do(std::function<void()> work) {
  std::unique_lock lock(mutex_);
  if (!idle_.empty()) {
    Worker& worker = *idle_.back();
    idle_.pop_back();
    worker.work = std::move(work);
    lock.unlock();  // or he would wake up to wait for it
    worker.wake.notify_one();
    return;
  }
  if (workers_.size() < most_) {
    Worker& worker = workers_.emplace_back();
    try {
      worker.thread = std::thread([this, &worker] { Run(worker); });
      worker.work = std::move(work);
      return;
    } catch (const std::system_error&) {
      workers_.pop_back();
      if (workers_.empty()) throw;
    }
  }
  waiting_.push_back(std::move(work));
}

void Workers::Run(Worker& worker) {
  std::unique_lock lock(mutex_);
  while (worker.work) {
    lock.unlock();
    std::exchange(worker.work, nullptr)();
    lock.lock();
    if (!waiting_.empty()) {
      worker.work = std::move(waiting_.front());
      waiting_.pop_front();
    } else if (!isEnding_) {
      idle_.push_back(&worker);
      worker.wake.wait(lock, [&] { return worker.work || isEnding_; });
    }
  }
}

Workers::~Workers() {
  {
    const std::lock_guard lock(mutex_);
    isEnding_ = true;
    for (Worker* worker : idle_) worker->wake.notify_one();
  }
  for (Worker& worker : workers_) worker.thread.join();
}

}  // namespace Corvane::Server
