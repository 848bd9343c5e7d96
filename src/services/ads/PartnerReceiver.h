#pragma once
#include <functional>
#include <mutex>

/// Hears something from the partner. The game sets it, and the partner's thread calls it.
template <class... A> class PartnerReceiver {
 public:
  using Function = std::function<void(A...)>;

  void Set(Function function) {
    const std::lock_guard guard(lock_);
    function_ = std::move(function);
  }
  Function Get() const {
    const std::lock_guard guard(lock_);
    return function_;
  }
  /// Without one, nobody is told.
  void operator()(A... arguments) const {
    if (const Function function = Get()) function(arguments...);
  }

 private:
  mutable std::mutex lock_;
  Function function_;
};
