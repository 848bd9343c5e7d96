#pragma once
#include "model/idle/Parameters.h"

/// One for each forest.
class ForestParameters : public Corvane::Idle::Parameters {
  DESCRIBED(ForestParameters, Corvane::Idle::Parameters)

 public:
  Corvane::Idle::BoundNode<> AverageTreeHp{this, "AverageTreeHp"};
  Corvane::Idle::BoundNode<> AverageChopGold{this, "AverageChopGold"};
  Corvane::Idle::BoundNode<> AverageLogValue{this, "AverageLogValue"};

 protected:
  void Declare(Corvane::Idle::NodeTable& nodes) const override;
};

class ForestGroupParameters : public Corvane::Idle::Parameters {
  DESCRIBED(ForestGroupParameters, Corvane::Idle::Parameters)

 protected:
  void Declare(Corvane::Idle::NodeTable& nodes) const override;
};
