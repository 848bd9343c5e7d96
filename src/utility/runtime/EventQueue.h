#pragma once
#include <deque>

#include "engine/object/Event.h"
#include "utility/runtime/Logger.h"

/// Holds events until somebody handles them.
template <class T> class EventQueue {
 public:
  using Callback = engine::Callback<const T&>;

  void Queue(const T& item) {
    if (handler_) {
      handler_(item);
    } else {
      Logger::Detail<EventQueue>("No Handler. Queue event");
      queue_.push_back(item);
    }
  }

  /// `SetHandler({this, [this](const Purchase& p) { Grant(p); }})`. It gets at once what was queued. When it
  /// throws, the item that it did not take stays queued with all behind it.
  void SetHandler(Callback handler) {
    handler_ = std::move(handler);
    if (!handler_ || queue_.empty()) return;
    Logger::Detail<EventQueue>("Delivering queued events");
    while (handler_ && !queue_.empty()) {
      const T item = std::move(queue_.front());  // out of the queue, should its handler set another one
      queue_.pop_front();
      try {
        handler_(item);
      } catch (...) {
        queue_.push_front(item);
        throw;
      }
    }
  }
  const Callback& Handler() const { return handler_; }

 private:
  std::deque<T> queue_;
  Callback handler_;
};
