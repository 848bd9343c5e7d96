#pragma once
#include <string>

#include "engine/audio/AudioClip.h"
#include "engine/canvas/PointerEvents.h"
#include "engine/reflect/Type.h"
#include "model/values/SecuredDouble.h"

class ValueCondition;

/// Something with a price.
class IPriced {
 public:
  virtual ~IPriced() = default;
  /// Why it is not sold now, for the player; empty when there is nothing to say.
  virtual std::string WhyNot() const = 0;

 protected:
  /// "1.6k more is needed"
  static std::string Missing(SecuredDouble price, SecuredDouble balance);
  /// "Needs manager level 3"
  static std::string Missing(const ValueCondition* condition);
};

/// Says why the button on its object does not sell what stands around it, when somebody presses it all the
/// same.
class Refusal : public engine::Component,
                public engine::IPointerDownHandler,
                public engine::IPointerClickHandler {
  DESCRIBED(Refusal, engine::Component)

 public:
  engine::Ref<engine::AudioClip> sound;

  void OnPointerDown(const engine::PointerEvent& event) override;
  void OnPointerClick(const engine::PointerEvent& event) override;

 private:
  bool IsOff() const;

  bool wasOff_ = false;  // whoever buys something may not have enough for the next one
};
