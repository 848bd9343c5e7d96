/*
 * Declares the nodes for order values, waiting times and points. Most bridges bring a bonus in
 * from outside, and the sums and products turn it into the figures that the bound nodes read.
 */
#include "model/idle/OrderParameters.h"

#include "engine/reflect/Describe.h"
#include "model/idle/NodeTable.h"

DESCRIBE(OrderParameters) {}
DESCRIBE(FactoryOrderParameters) {
  type.Field<&FactoryOrderParameters::shareOfGain>("shareOfGain")
      .With<Corvane::Idle::AutoAssign>("ShareOfGain");
}

void OrderParameters::Declare(Corvane::Idle::NodeTable& nodes) const {
  nodes.Constant("_One_", 1);
  nodes.Constant("_Four_", 4);
  nodes.Bridge("ShopValueMult", 1);
  nodes.Bridge("LegendSupValueMult", 1);
  nodes.Bridge("MaxCap", 0);
  nodes.Bridge("WaitReduction", 0);
  nodes.Bridge("ValueAdd", 0);
  nodes.Bridge("BizPoint", 0);
  nodes.Bridge("FlashSaleDurationAdd", 0);
  nodes.Bridge("FlashSaleDurationAdd_Sup", 0);
  // An addition of 8 counts here as 2; with 5 from the other bridge the final sum is 7.
  nodes.Div("FlashSaleDurationAdd_Legacy", "FlashSaleDurationAdd", "_Four_");
  nodes.Sum("FlashSaleDurationAdd_Final", {"FlashSaleDurationAdd_Sup", "FlashSaleDurationAdd_Legacy"});
  // The addition is a share on top of 1: 0.5 gives a factor of 1.5, and 0 leaves values unchanged.
  nodes.Sum("ValueMultNoRV", {"_One_", "ValueAdd"});
  nodes.Product("ValueMult", {"ValueMultNoRV"});
  nodes.Parameter("FewBizPointAddBase", 2);
  nodes.Parameter("AverageBizPointAddBase", 3);
  nodes.Parameter("PlentyBizPointAddBase", 4);
  nodes.Product("FewBizPointAdd", {"FewBizPointAddBase", "BizPoint"});
  nodes.Product("AverageBizPointAdd", {"AverageBizPointAddBase", "BizPoint"});
  nodes.Product("PlentyBizPointAdd", {"PlentyBizPointAddBase", "BizPoint"});
}

// Its own nodes come first, so they would win over a base node of the same name.
void FactoryOrderParameters::Declare(Corvane::Idle::NodeTable& nodes) const {
  nodes.Parameter("ShareOfGain", 1);
  nodes.Product("FactoryValueMult", {"ShareOfGain"});
  OrderParameters::Declare(nodes);
}
