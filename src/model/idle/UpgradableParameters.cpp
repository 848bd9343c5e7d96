#include "model/idle/UpgradableParameters.h"

#include "engine/reflect/Describe.h"
#include "model/idle/NodeTable.h"

namespace Corvane::Idle {

DESCRIBE(UpgradableParameters) {}
DESCRIBE(CappedUpgradableParameters) {
  type.Field<&CappedUpgradableParameters::max>("max").With<AutoAssign>("Max");
}
DESCRIBE(DurationLimitParameters) {
  type.Field<&DurationLimitParameters::min>("min").With<AutoAssign>("Min");
}

void UpgradableParameters::Declare(NodeTable& nodes) const {
  nodes.Parameter("_One_", 1);
  nodes.Parameter("Level", 0);
  nodes.Parameter("BaseValue", 0);
  nodes.Product("CostReducer");
  nodes.Product("MicroBoosts");
  nodes.Product("Multiplier", {"_One_"});
  nodes.Product("FinalValue", {"BaseValue", "Multiplier", "MicroBoosts"});
  nodes.Product("FinalValueNoRV", {"BaseValue", "Multiplier", "MicroBoosts"});
}

void CappedUpgradableParameters::Declare(NodeTable& nodes) const {
  nodes.Parameter("Max", 30);
  nodes.Parameter("Level", 0);
  nodes.Parameter("BaseValue", 0);
  nodes.Product("CostReducer");
  nodes.Product("MicroBoosts");
  nodes.Product("FinalValueUnCapped", {"BaseValue", "MicroBoosts"});
  nodes.Min("FinalValue", {"FinalValueUnCapped", "Max"});
  nodes.Product("FinalValueNoRV", {"BaseValue", "MicroBoosts"});
}

void DurationLimitParameters::Declare(NodeTable& nodes) const {
  nodes.Parameter("Min", 0);
  nodes.Parameter("Level", 0);
  nodes.Parameter("BaseValue", 0);
  nodes.Product("CostReducer");
  nodes.Product("SpeedUp");
  nodes.Product("MicroBoosts");
  nodes.Product("Value", {"BaseValue", "MicroBoosts"});
  nodes.Div("VV", "Value", "SpeedUp");
  nodes.Max("FinalValue", {"Min", "VV"});
  nodes.Max("FinalValueNoRV", {"Min", "Value"});
}

}  // namespace Corvane::Idle
