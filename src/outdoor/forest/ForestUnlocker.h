#pragma once
#include "ui/framework/ISpendable.h"

class ForestData;

namespace Corvane {

/// Buys a forest.
class ForestUnlocker : public engine::Object, public ISpendable {
  DESCRIBED(ForestUnlocker, engine::Object, ISpendable)

 public:
  explicit ForestUnlocker(ForestData& forest) : forest_(forest) {}
  ForestData* Forest() const { return &forest_; }

  SecuredDouble Cost() const override;
  void OnSpent() override;

 private:
  ForestData& forest_;  // an asset
};

}  // namespace Corvane
