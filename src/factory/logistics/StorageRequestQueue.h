#pragma once
#include <deque>
#include <functional>

#include "factory/logistics/StorageRequest.h"

/// What a storage has taken on. It serves the first request, and the next one once that is completed.
class StorageRequestQueue : public engine::Object {
 public:
  /// `serve` runs when it is its turn, perhaps at once. One that waits here already does so once.
  void Enqueue(const std::shared_ptr<StorageRequest>& request, std::function<void()> serve);
  std::int32_t Count(StorageAction action) const;
  /// Nobody is served any more. Those who still waited hear of it.
  void Clear();
  /// The same without a word.
  void Forget() { entries_.clear(); }
  /// Those who asked may end without a word: somebody has to look now and then.
  void LeaveAbandoned();

 private:
  struct Entry {
    std::shared_ptr<StorageRequest> request;
    std::function<void()> serve;
  };
  void ServeNext();

  std::deque<Entry> entries_;
  bool isServing_ = false;  // the first of them
};
