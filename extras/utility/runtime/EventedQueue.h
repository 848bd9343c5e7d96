#pragma once
#include <algorithm>
#include <deque>
#include <stdexcept>
#include <utility>

#include "engine/object/Event.h"

/// A queue that tells when something has joined or left it.
template <class T> class EventedQueue {
 public:
  engine::Callback<> OnCountChanged;

  void Enqueue(T t) {
    items_.push_back(std::move(t));
    OnCountChanged();
  }
  T Dequeue() {
    (void)Peek();
    T first = std::move(items_.front());
    items_.pop_front();
    OnCountChanged();
    return first;
  }
  const T& Peek() const {
    if (items_.empty()) throw std::out_of_range("the queue is empty");
    return items_.front();
  }
  int Count() const { return static_cast<int>(items_.size()); }
  bool Contains(const T& t) const { return std::find(items_.begin(), items_.end(), t) != items_.end(); }
  void Clear() { items_.clear(); }  // tells nobody

  auto begin() const { return items_.begin(); }
  auto end() const { return items_.end(); }

 private:
  std::deque<T> items_;
};
