#pragma once
#include <memory>

#include "engine/reflect/Type.h"
#include "utility/runtime/SingletonMono.h"

class OfflineResult;

/// Pays what a world has earned without its player, as soon as he is back: from outside, from another
/// program, from another world.
class AbsencePayer : public ElbrinExtra::SingletonMono<AbsencePayer> {
  DESCRIBED(AbsencePayer, engine::Component)

 public:
  /// The result is null when that is nothing.
  static std::shared_ptr<OfflineResult> PayAbsence();

  /// What the last return has brought.
  const std::shared_ptr<OfflineResult>& LastPaid() const { return lastPaid_; }

  void OnEnable() override;
  void OnPause(bool paused) override;

 private:
  void Pay() { lastPaid_ = PayAbsence(); }

  std::shared_ptr<OfflineResult> lastPaid_;
};
