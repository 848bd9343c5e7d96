#pragma once
#include "commerce/orders/Supervisor.h"
#include "tests/factory/machines/TestFactory.h"

/// A factory whose machines have supervisors, and somebody for sales. Each level of theirs costs 10 biz
/// points and 5 cards, the first one a card.
struct TestSupervisors : TestFactory {
  TestSupervisors() {
    peeler->preEquipSupervisor = andrew;
    supervisors->techSupervisors = {andrew, daniel};
    supervisors->saleSup_BizMiner = megan;
    supervisors->all = {andrew, daniel, megan};
  }

  template <class T = Supervisor> static T* AddSupervisor(const char* id, SupervisorType type) {
    T* one = Make<T>();
    one->id = id;
    one->supervisorType = type;
    one->currency = Corvane::Idle::Currency::BizPoint;
    one->startLevel = 0;
    one->maxLevel = 3;
    one->unlockCost = 10;
    one->costFormula = one->valueFormula = Always(10);
    one->cardFormula = Always(5);
    one->parameters = Make<Corvane::Idle::UpgradableParameters>();
    return one;
  }
  static Corvane::Idle::LinearFormula* Always(double value) {
    auto* formula = Make<Corvane::Idle::LinearFormula>();
    formula->a = value;
    formula->b = 0;
    return formula;
  }

  Supervisor* andrew = AddSupervisor("andrew", SupervisorType::Production);
  Supervisor* daniel = AddSupervisor("daniel", SupervisorType::Production);
  Supervisor* megan = AddSupervisor("megan", SupervisorType::Sales);
};
