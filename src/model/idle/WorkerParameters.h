#pragma once
#include "model/idle/Parameters.h"

class AWorkerParameters : public Corvane::Idle::Parameters {
  DESCRIBED(AWorkerParameters, Corvane::Idle::Parameters)

 public:
  Corvane::Idle::BoundNode<> Earning{this, "Earning"};
  Corvane::Idle::BoundNode<> Productivity{this, "Productivity"};
  Corvane::Idle::BoundNode<> MoveSpeedBase{this, "MoveSpeedBase"};
  Corvane::Idle::BoundNode<> MoveSpeed{this, "MoveSpeed"};

 protected:
  void Declare(Corvane::Idle::NodeTable& nodes) const override;
};

class ChopperParameters : public AWorkerParameters {
  DESCRIBED(ChopperParameters, AWorkerParameters)

 public:
  Corvane::Idle::BoundNode<> ChopGold_A{this, "ChopGold_A"};
  Corvane::Idle::BoundNode<> ChopGold_B{this, "ChopGold_B"};
  Corvane::Idle::BoundNode<> ChopGoldMultiplier{this, "ChopGoldMultiplier"};
  Corvane::Idle::BoundNode<> InversedSpeed{this, "InversedSpeed"};

 protected:
  void Declare(Corvane::Idle::NodeTable& nodes) const override;
};

class PlanterParameters : public AWorkerParameters {
  DESCRIBED(PlanterParameters, AWorkerParameters)

 public:
  Corvane::Idle::BoundNode<> PlantTimeBase{this, "PlantTimeBase"};
  Corvane::Idle::BoundNode<> PlantTime{this, "PlantTime"};
  Corvane::Idle::BoundNode<> PlantGold{this, "PlantGold"};

 protected:
  void Declare(Corvane::Idle::NodeTable& nodes) const override;
};
