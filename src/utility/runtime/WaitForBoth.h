#pragma once
#include <functional>
#include <utility>

#include "engine/object/Object.h"

namespace Tavomir {

/// Runs its action when the second of two signals has come, in whatever order, and once more for each signal
/// that follows.
class WaitForBoth {
 public:
  void Start(std::function<void()> action);
  void Start(const engine::Object* /*c*/, std::function<void()> action) { Start(std::move(action)); }
  void Stop() {}  // it costs nothing while it waits
  void Reset();
  void Signal1();
  void Signal2();
  void Signal();  // whichever has not come

  bool Condition1() const { return condition1_; }
  void SetCondition1(bool value) { condition1_ = value; }
  bool Condition2() const { return condition2_; }
  void SetCondition2(bool value) { condition2_ = value; }
  bool IsWaiting() const { return !(condition1_ && condition2_); }

 private:
  void Check() const;

  std::function<void()> action_;
  bool condition1_ = false, condition2_ = false;
};

}  // namespace Tavomir
