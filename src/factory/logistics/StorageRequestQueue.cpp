#include "factory/logistics/StorageRequestQueue.h"

#include <algorithm>

void StorageRequestQueue::Enqueue(const std::shared_ptr<StorageRequest>& request,
                                  std::function<void()> serve) {
  if (std::ranges::find(entries_, request, &Entry::request) != entries_.end()) return;
  request->onRequestCompleted.Add<&StorageRequestQueue::ServeNext>(this);
  entries_.push_back({request, std::move(serve)});
  ServeNext();
}

std::int32_t StorageRequestQueue::Count(StorageAction action) const {
  return static_cast<std::int32_t>(std::ranges::count_if(
      entries_, [action](const Entry& entry) { return entry.request->action == action; }));
}

void StorageRequestQueue::Clear() {
  auto dropped = std::exchange(entries_, {});
  for (const Entry& one : dropped) {
    one.request->onRequestCompleted.Remove<&StorageRequestQueue::ServeNext>(this);
  }
  if (std::exchange(isServing_, false)) dropped.pop_front();
  for (const Entry& one : dropped) one.request->onDropped();
}

void StorageRequestQueue::LeaveAbandoned() {
  if (!entries_.empty() && entries_.front().request->IsAbandoned()) ServeNext();
}

/// A callback may complete its request, which brings the next one here before it returns.
void StorageRequestQueue::ServeNext() {
  while (!entries_.empty()) {
    const auto request = entries_.front().request;
    if (request->IsCompleted()) {
      entries_.pop_front();
      isServing_ = false;
      continue;
    }
    if (request->IsAbandoned()) {
      request->OnCompleted();
      continue;
    }
    if (isServing_) return;
    isServing_ = true;
    const auto serve = std::exchange(entries_.front().serve, {});
    serve();
  }
}
