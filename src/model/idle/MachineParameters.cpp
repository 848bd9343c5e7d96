/*
 * Declares the nodes of a single machine, of machines side by side and of machines in a chain, as
 * tables of names that are linked afterwards. A machine's nodes lead from durations to speeds,
 * from speeds to earnings and from earnings to totals, so one new duration reaches all that is
 * built on it. Group and chain declare mostly evaluators without inputs, which have to be added
 * after the wiring. Both use the same node names, so a link by name fits either.
 */
#include "model/idle/MachineParameters.h"

#include "engine/reflect/Describe.h"
#include "model/idle/NodeTable.h"

using Corvane::Idle::AutoAssign;

// The text in each tag must match a name in Declare. `logSplits` goes with the node LogSplits,
// which is declared with 0 although the field starts at 1.
DESCRIBE(MachineParameters) {
  type.Field<&MachineParameters::logSplits>("logSplits").With<AutoAssign>("LogSplits");
  type.Field<&MachineParameters::processGoldAdjust>("processGoldAdjust")
      .With<AutoAssign>("ProcessGoldAdjust");
  type.Field<&MachineParameters::wholeLogDurationAdjust>("wholeLogDurationAdjust")
      .With<AutoAssign>("WholeLogDurationAdjust");
  type.Field<&MachineParameters::gainPerLogAdjust>("gainPerLogAdjust").With<AutoAssign>("GainPerLogAdjust");
  type.Field<&MachineParameters::perProductDurationAdjust>("perProductDurationAdjust")
      .With<AutoAssign>("PerProductDurationAdjust");
}
DESCRIBE(MachineGroupParameters) {}
DESCRIBE(MachineChainParameters) {}

void MachineParameters::Declare(Corvane::Idle::NodeTable& nodes) const {
  nodes.Constant("_One_", 1);
  nodes.Parameter("PushedCount", 0);
  nodes.Parameter("PoppedCount", 0);
  nodes.Bridge("InputSplit", 1);
  nodes.Parameter("Unlocked", 0);
  nodes.Parameter("LogSplits", 0);
  nodes.Parameter("ProcessGoldAdjust", 1);
  nodes.Parameter("WholeLogDurationAdjust", 1);
  nodes.Parameter("GainPerLogAdjust", 1);
  nodes.Parameter("PerProductDurationAdjust", 1);
  nodes.Parameter("Multiplier", 1);
  nodes.Bridge("SupervisorGoldMult", 1);
  // Both products start with the same single factor and stay equal until one of them gets an input
  // that the other lacks.
  nodes.Product("GoldMultiplier", {"SupervisorGoldMult"});
  nodes.Product("GoldMultiplierNoRV", {"SupervisorGoldMult"});
  nodes.Parameter("ProcessGoldFactor", 0);
  nodes.Bridge("AverageLogValue", 0);
  nodes.Product("AverageProcessGold", {"GoldMultiplier", "ProcessGoldFactor", "AverageLogValue"});
  nodes.Bridge("ProcessDuration", 1);
  nodes.Product("ProcessDuration(WholeLog)", {"ProcessDuration", "WholeLogDurationAdjust"});
  nodes.Product("ProcessDurationPerProduct", {"ProcessDuration", "PerProductDurationAdjust"});
  // A duration of 4 with a whole-log adjustment of 0.5 gives 2, and so a speed of 0.5.
  nodes.Div("ProcessSpeed", "_One_", "ProcessDuration(WholeLog)");
  nodes.Bridge("ProcessDurationNoRV", 1);
  nodes.Product("ProcessDurationNoRV(WholeLog)", {"ProcessDurationNoRV", "WholeLogDurationAdjust"});
  nodes.Div("ProcessSpeedNoRV", "_One_", "ProcessDurationNoRV(WholeLog)");
  nodes.Bridge("InputProcessSpeed", 0);
  nodes.Div("SplitInputProcessSpeed", "InputProcessSpeed", "InputSplit");
  nodes.Product("Earning", {"ProcessSpeed", "GoldMultiplier", "AverageLogValue"});
  // At speed 0.5, gold multiplier 3 and log value 10, Earning is 15. With a gold factor of 0.2 and
  // 2 splits this node is 6, and TotalEarning 21. A zero in LogSplits or ProcessGoldFactor leaves
  // Earning as it is.
  nodes.Product("ProcessEarning",
                {"ProcessSpeed", "GoldMultiplier", "ProcessGoldFactor", "LogSplits", "AverageLogValue"});
  nodes.Sum("TotalEarning", {"Earning", "ProcessEarning"});
  nodes.Product("EarningNoRV", {"ProcessSpeedNoRV", "GoldMultiplierNoRV", "AverageLogValue"});
  nodes.Product("ProcessEarningNoRV", {"ProcessSpeedNoRV", "GoldMultiplierNoRV", "ProcessGoldFactor",
                                       "LogSplits", "AverageLogValue"});
  nodes.Sum("TotalEarningNoRV", {"EarningNoRV", "ProcessEarningNoRV"});
  nodes.Product("ProcessGoldMultiplier", {"GoldMultiplier", "ProcessGoldFactor", "ProcessGoldAdjust"});
  nodes.Product("GainPerLog", {"ProcessGoldMultiplier", "GainPerLogAdjust"});
}

void MachineGroupParameters::Declare(Corvane::Idle::NodeTable& nodes) const {
  nodes.Constant("__One__", 1);
  nodes.Sum("ProcessSpeed");
  nodes.Sum("UnlockedMachineCount");
  nodes.Sum("Earning");
  nodes.Sum("ProcessEarning");
  nodes.Sum("EarningNoRV");
  nodes.Sum("ProcessEarningNoRV");
  nodes.Product("Multiplier");
  nodes.Average("GainPerLog");
  // Durations cannot simply be added for parallel work: two machines that need 2 each have
  // reciprocals that sum to 1, so the group needs 1 per log.
  nodes.SumInversed("MachinePerLogProcessDurations");
  nodes.Div("PerLogProcessDuration", "__One__", "MachinePerLogProcessDurations");
}

// Doesn't call the group's version: the first declaration of a name counts, so the group's
// evaluators would win over these. Each name that the inherited bound nodes look up must therefore
// be declared here again.
void MachineChainParameters::Declare(Corvane::Idle::NodeTable& nodes) const {
  nodes.Sum("ProcessSpeed");
  nodes.Sum("UnlockedMachineCount");
  nodes.Sum("Earning");
  nodes.Sum("ProcessEarning");
  nodes.Sum("EarningNoRV");
  nodes.Sum("ProcessEarningNoRV");
  nodes.Product("Multiplier");
  nodes.Sum("GainPerLog");
  nodes.Max("MachinePerLogProcessDurations", {}, 0);
  nodes.BridgeTo("PerLogProcessDuration", "MachinePerLogProcessDurations");
}
