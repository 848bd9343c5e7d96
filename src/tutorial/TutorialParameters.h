#pragma once
#include "model/idle/Parameters.h"
#include "model/values/SecuredDouble.h"

/// Makes woodcutters stronger while the tutorial wants it.
class TutorialParameters : public Corvane::Idle::Parameters {
  DESCRIBED(TutorialParameters, Corvane::Idle::Parameters)

 public:
  SecuredDouble damage = 3;
  std::shared_ptr<Corvane::Idle::Activator> activator;  // where it goes

  void Activate() { ApplyTutorDamage(true); }
  void Deactivate() { ApplyTutorDamage(false); }
  void ApplyTutorDamage(bool on);
  void DelayDeactivate(float seconds);

  void Setup() override;
  void TearDown() override;

 protected:
  void Declare(Corvane::Idle::NodeTable& nodes) const override;
};
