#pragma once
#include "model/idle/Parameters.h"

// What a world's factory earns, and what its halls, machines and storages add to that.

/// One for each world.
class FactoryParameters : public Corvane::Idle::Parameters {
  DESCRIBED(FactoryParameters, Corvane::Idle::Parameters)

 public:
  Corvane::Idle::BoundNode<> Prestige{this, "Prestige"};
  Corvane::Idle::BoundNode<> Earning{this, "Earning"};
  Corvane::Idle::BoundNode<> ProcessEarning{this, "ProcessEarning"};
  Corvane::Idle::BoundNode<> EarningNoRV{this, "EarningNoRV"};
  Corvane::Idle::BoundNode<> ProcessEarningNoRV{this, "ProcessEarningNoRV"};
  Corvane::Idle::BoundNode<> OfflineFactor{this, "OfflineFactor"};
  Corvane::Idle::BoundNode<> OfflineDurationMax{this, "OfflineDurationMax"};
  Corvane::Idle::BoundNode<> OfflineDurationBase{this, "OfflineDurationBase"};
  Corvane::Idle::BoundNode<> GainPerLogBase{this, "GainPerLogBase"};  // for each of its value
  Corvane::Idle::BoundNode<> GainPerLog{this, "GainPerLog"};
  Corvane::Idle::BoundNode<> OfflineFormula{this, "OfflineFormula"};
  Corvane::Idle::BoundNode<> AdFree{this, "AddFree"};

 protected:
  void Declare(Corvane::Idle::NodeTable& nodes) const override;
};

class IndoorParameters : public Corvane::Idle::Parameters {
  DESCRIBED(IndoorParameters, Corvane::Idle::Parameters)

 public:
  Corvane::Idle::BoundNode<> SupervisorProcessMult{this, "SupervisorProcessMult"};
  Corvane::Idle::BoundNode<> SupervisorOrderMult{this, "SupervisorOrderMult"};

 protected:
  void Declare(Corvane::Idle::NodeTable& nodes) const override;
};

class OutdoorParameters : public Corvane::Idle::Parameters {
  DESCRIBED(OutdoorParameters, Corvane::Idle::Parameters)

 public:
  Corvane::Idle::BoundNode<> SupervisorTreeGrowReduction{this, "SupervisorTreeGrowReduction"};
  Corvane::Idle::BoundNode<> SupervisorTreeGrowDurationMult{this, "SupervisorTreeGrowDurationMult"};

 protected:
  void Declare(Corvane::Idle::NodeTable& nodes) const override;
};

/// One for each storage, which keeps both numbers as they are.
class StorageParameters : public Corvane::Idle::Parameters {
  DESCRIBED(StorageParameters, Corvane::Idle::Parameters)

 public:
  Corvane::Idle::BoundNode<> Count{this, "Count"};
  Corvane::Idle::BoundNode<> AverageLogValue{this, "AverageLogValue"};

 protected:
  void Declare(Corvane::Idle::NodeTable& nodes) const override;
};

/// One for each kind of vehicle.
class VehicleParameters : public Corvane::Idle::Parameters {
  DESCRIBED(VehicleParameters, Corvane::Idle::Parameters)

 public:
  Corvane::Idle::BoundNode<> BaseSpeed{this, "BaseSpeed"};
  Corvane::Idle::BoundNode<> FinalSpeed{this, "FinalSpeed"};

 protected:
  void Declare(Corvane::Idle::NodeTable& nodes) const override;
};
