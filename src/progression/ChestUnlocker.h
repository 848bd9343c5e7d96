#pragma once
#include "engine/object/Event.h"
#include "ui/framework/ISpendable.h"

class Chest;

/// Takes a chest for its diamonds.
class ChestUnlocker : public engine::Object, public Corvane::ISpendable {
  DESCRIBED(ChestUnlocker, engine::Object, Corvane::ISpendable)

 public:
  explicit ChestUnlocker(::Chest& chest) : chest_(chest) {}
  ::Chest* Chest() const { return &chest_; }
  engine::Event<> OnSpendFailedAction;

  SecuredDouble Cost() const override;
  Corvane::Idle::Currency Currency() const override { return Corvane::Idle::Currency::Diamond; }
  void OnSpent() override;
  void OnSpendFailed(Corvane::CurrencySpending&, bool) override { OnSpendFailedAction(); }

 private:
  ::Chest& chest_;  // an asset
};
