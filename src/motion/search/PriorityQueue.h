#pragma once
#include <algorithm>
#include <utility>
#include <vector>

namespace ElbrinExtra::Pathing {

/// The lowest priority leaves first; equal ones leave in the order in which they came.
template <class T> class PriorityQueue {
 public:
  PriorityQueue() = default;
  explicit PriorityQueue(int capacity) { data_.reserve(static_cast<std::size_t>(capacity)); }

  void Enqueue(T t, float f) {
    const auto place = std::lower_bound(data_.begin(), data_.end(), f,
                                        [](const auto& entry, float other) { return entry.second > other; });
    data_.emplace(place, std::move(t), f);
  }
  /// A default value when it is empty.
  T Dequeue() {
    if (data_.empty()) return T();
    T t = std::move(data_.back().first);
    data_.pop_back();
    return t;
  }
  int Count() const { return static_cast<int>(data_.size()); }
  bool IsEmpty() const { return data_.empty(); }
  void Clear() { data_.clear(); }

 private:
  std::vector<std::pair<T, float>> data_;  // the next one last
};

}  // namespace ElbrinExtra::Pathing
