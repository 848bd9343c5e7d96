#pragma once
#include "model/idle/Parameters.h"

/// Of the order board.
class OrderParameters : public Corvane::Idle::Parameters {
  DESCRIBED(OrderParameters, Corvane::Idle::Parameters)

 public:
  Corvane::Idle::BoundNode<> ShopValueMult{this, "ShopValueMult"};
  Corvane::Idle::BoundNode<> LegendSupValueMult{this, "LegendSupValueMult"};
  Corvane::Idle::BoundNode<> MaxCap{this, "MaxCap"};
  Corvane::Idle::BoundNode<> WaitReduction{this, "WaitReduction"};
  Corvane::Idle::BoundNode<> ValueMultFinal{this, "ValueMult"};
  Corvane::Idle::BoundNode<> FewBizPointAdd{this, "FewBizPointAdd"};
  Corvane::Idle::BoundNode<> AverageBizPointAdd{this, "AverageBizPointAdd"};
  Corvane::Idle::BoundNode<> PlentyBizPointAdd{this, "PlentyBizPointAdd"};
  Corvane::Idle::BoundNode<> FlashSaleDurationAdd{this, "FlashSaleDurationAdd"};
  Corvane::Idle::BoundNode<> FlashSaleDurationAdd_Final{this, "FlashSaleDurationAdd_Final"};

 protected:
  void Declare(Corvane::Idle::NodeTable& nodes) const override;
};

/// Of customers who pay by what the factory earns.
class FactoryOrderParameters : public OrderParameters {
  DESCRIBED(FactoryOrderParameters, OrderParameters)

 public:
  SecuredDouble shareOfGain = 1;  // of what the factory earns by a log, for each piece of its goods

 protected:
  void Declare(Corvane::Idle::NodeTable& nodes) const override;
};
