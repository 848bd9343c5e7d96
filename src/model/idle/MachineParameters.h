#pragma once
#include "model/idle/BridgeParameter.h"
#include "model/idle/Parameters.h"

/// One for each machine. Names that end in NoRV are the same figures without the boosts that videos pay for.
class MachineParameters : public Corvane::Idle::Parameters {
  DESCRIBED(MachineParameters, Corvane::Idle::Parameters)

 public:
  SecuredDouble logSplits = 1, processGoldAdjust = 1, wholeLogDurationAdjust = 1, gainPerLogAdjust = 1,
                perProductDurationAdjust = 1;

  Corvane::Idle::BoundNode<> Unlocked{this, "Unlocked"};
  Corvane::Idle::BoundNode<> Multiplier{this, "Multiplier"};
  Corvane::Idle::BoundNode<> PushedCount{this, "PushedCount"};
  Corvane::Idle::BoundNode<> PoppedCount{this, "PoppedCount"};
  Corvane::Idle::BoundNode<> GoldMultiplier{this, "GoldMultiplier"};
  Corvane::Idle::BoundNode<> GoldMultiplierNoVideo{this, "GoldMultiplierNoRV"};
  Corvane::Idle::BoundNode<> ProcessGoldFactor{this, "ProcessGoldFactor"};
  /// The machine's supervisor is connected to it.
  Corvane::Idle::BoundNode<Corvane::Idle::BridgeParameter> SupervisorGoldMult{this, "SupervisorGoldMult"};
  Corvane::Idle::BoundNode<> ProcessDuration{this, "ProcessDuration"};
  Corvane::Idle::BoundNode<> ProcessDurationWholeLog{this, "ProcessDuration(WholeLog)"};
  Corvane::Idle::BoundNode<> ProcessDurationPerProduct{this, "ProcessDurationPerProduct"};
  Corvane::Idle::BoundNode<> Earning{this, "Earning"};
  Corvane::Idle::BoundNode<> ProcessEarning{this, "ProcessEarning"};
  Corvane::Idle::BoundNode<> ProcessGoldMultiplier{this, "ProcessGoldMultiplier"};

 protected:
  void Declare(Corvane::Idle::NodeTable& nodes) const override;
};

/// Machines that work side by side.
class MachineGroupParameters : public Corvane::Idle::Parameters {
  DESCRIBED(MachineGroupParameters, Corvane::Idle::Parameters)

 public:
  Corvane::Idle::BoundNode<> ProcessEarning{this, "ProcessEarning"};
  Corvane::Idle::BoundNode<> PerLogProcessDuration{this, "PerLogProcessDuration"};

 protected:
  void Declare(Corvane::Idle::NodeTable& nodes) const override;
};

/// Machines that work one behind the other: the slowest sets the pace.
class MachineChainParameters : public MachineGroupParameters {
  DESCRIBED(MachineChainParameters, MachineGroupParameters)

 protected:
  void Declare(Corvane::Idle::NodeTable& nodes) const override;
};
