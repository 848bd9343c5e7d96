#pragma once
#include <string>
#include <vector>

#include "app/world/LifecycleHelper.h"
#include "commerce/orders/Supervisor.h"
#include "commerce/orders/SupervisorManager.h"
#include "factory/logistics/StackStorageData.h"
#include "factory/logistics/StackStorageGroupData.h"
#include "factory/machines/IndoorManager.h"
#include "factory/machines/MachineData.h"
#include "factory/machines/MachineGroupData.h"
#include "model/idle/AbstractFormula.h"
#include "model/idle/MachineParameters.h"
#include "model/idle/Upgradable.h"
#include "tests/app/world/TestUniverse.h"
#include "ui/framework/ScriptableCondition.h"

/// A factory with a peeler, a bundling machine, and two chains of two. Change it, then Start.
class TestFactory : public TestUniverse {
 public:
  template <class T> static T* Make() { return engine::Content::Current().Make<T>(); }

  explicit TestFactory(const TestSave* save = nullptr) : TestUniverse(save) {
    main->supervisorManager = supervisors = Make<Supervisors>();
    main->indoorManager = indoor = Make<IndoorManager>();
    indoor->preprocessMachineGroup = AddGroup<MachineGroupData>(
        "peeling", {peeler = AddMachine(MachineFilterType::InGroup | MachineFilterType::PreProcess, 0)});
    peeler->preUnlocked = true;
    indoor->bundleMachineGroup = AddGroup<MachineGroupData>(
        "bundling", {bundler = AddMachine(MachineFilterType::InGroup | MachineFilterType::Bundle, 5)});
    for (int i = 0; i < 2; ++i) {
      const auto filter = MachineFilterType::InChain | MachineFilterType::Process;
      chains.push_back(AddGroup<MachineChainData>("line" + std::to_string(i),
                                                  {AddMachine(filter, 10 + i), AddMachine(filter, 20 + i)}));
      chains[static_cast<std::size_t>(i)]->preUnlocked = i == 0;
      indoor->machineChains.push_back(chains.back());
    }
    indoor->rawStorageGroup = Make<StackStorageGroupData>();
  }

  static MachineData* AddMachine(MachineFilterType filter, double cost) {
    auto* machine = Make<MachineData>();
    machine->filterType = filter;
    machine->unlockCost = cost;
    machine->parameters = Make<MachineParameters>();
    machine->valueMultUpgrade = AddUpgrade("value", 0, 1);
    machine->processDurationUpgrade = AddUpgrade("duration", 8, 0);
    machine->inputStorage = Make<StackStorageData>();
    machine->outputStorage = Make<StackStorageData>();
    return machine;
  }
  static Corvane::Idle::Upgradable* AddUpgrade(const char* id, double a, double b) {
    auto* upgradable = Make<Corvane::Idle::CommonUpgradable>();
    auto* value = Make<Corvane::Idle::LinearFormula>();
    value->a = a;
    value->b = b;
    upgradable->id = id;
    upgradable->costFormula = upgradable->valueFormula = value;
    return upgradable;
  }
  template <class G> static G* AddGroup(const std::string& guid, const std::vector<MachineData*>& machines) {
    auto* group = Make<G>();
    group->guid = guid;
    group->machineDatas.assign(machines.begin(), machines.end());
    if constexpr (std::is_same_v<G, MachineChainData>) {
      group->parameters = Make<MachineChainParameters>();
    } else {
      group->parameters = Make<MachineGroupParameters>();
    }
    return group;
  }
  /// At least that value in a category of the target.
  static ScriptableCondition* WaitFor(engine::Object* target, int category, double value) {
    auto* condition = Make<ScriptableCondition>();
    condition->conditions = {engine::Make<ValueCondition>(
        target, category, ValueOperator{ValueOperator::Operator::GEqual, value})};
    return condition;
  }
  static void Milestone(MachineData& machine, int level, bool evolves) {
    auto boost = engine::Make<Corvane::Idle::MicroBoost>();
    boost->level = level;
    boost->evolved = evolves;
    machine.processDurationUpgrade->microBoosts->boosts.push_back(boost);
  }

  MachineData& In(std::size_t chain, std::size_t machine) const {
    return *chains[chain]->machineDatas[machine];
  }

  struct Supervisors : SupervisorManager {
    std::vector<Supervisor*> all;
    std::vector<Supervisor*> AllSupervisors() const override { return all; }
  };
  Supervisors* supervisors;
  IndoorManager* indoor;
  MachineData *peeler, *bundler;
  std::vector<MachineChainData*> chains;
};
