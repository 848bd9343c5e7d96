#pragma once
#include "engine/reflect/Type.h"
#include "engine/scene/Component.h"

namespace ElbrinExtra::ActionSequence {
class ActionSequence;
}

/// A part of the investor's way in or out, as a script on its object or below.
class RVVipInvestorStep : public engine::Component {
  DESCRIBED(RVVipInvestorStep, engine::Component)

 public:
  /// In the order in which he comes.
  enum class StepType : std::int32_t { Drive = 11, Walk = 21, Wait = 31 };
  friend DESCRIBED_ENUM(StepType, Drive, Walk, Wait);

  StepType type = StepType::Drive;
  bool goIn = false;

  bool IsRunning() const;
  void BeginOrContinue();
  void Stop();

 private:
  ElbrinExtra::ActionSequence::ActionSequence* Sequence() const;
  mutable engine::Ref<ElbrinExtra::ActionSequence::ActionSequence> sequence_;
};
