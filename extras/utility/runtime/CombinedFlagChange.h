#pragma once
#include <cstdint>

#include "engine/object/Event.h"

/// Gathers changes between Begin and End, and tells them once. Blocks nest: the outermost one counts. T is an
/// enumeration of flags.
template <class T> class CombinedFlagChange {
 public:
  engine::Callback<T> OnChanged;

  void Begin() {
    if (combiningLevels_++ == 0) combinedInt_ = 0;
  }
  void End() {
    if (!IsCombining() || --combiningLevels_ > 0) return;
    if (combinedInt_ != 0) OnChanged(Combined());
    combinedInt_ = 0;
  }
  /// Outside a block it is told at once.
  void Change(T flags) {
    if (IsCombining()) {
      combinedInt_ |= static_cast<std::int32_t>(flags);
    } else {
      OnChanged(flags);
    }
  }

  T Combined() const { return static_cast<T>(combinedInt_); }
  bool IsCombining() const { return combiningLevels_ > 0; }
  int CombiningLevels() const { return combiningLevels_; }
  std::int32_t CombinedInt() const { return combinedInt_; }

 private:
  std::int32_t combinedInt_ = 0;
  int combiningLevels_ = 0;
};
