#pragma once
#include <memory>
#include <vector>

#include "engine/content/Asset.h"
#include "ui/framework/ICondition.h"
#include "ui/framework/ValueCondition.h"

/// Comparisons that must all hold, in a file that several owners can share.
class ScriptableCondition : public engine::Asset, public ICondition {
  DESCRIBED(ScriptableCondition, engine::Asset, ICondition)

 public:
  std::vector<std::shared_ptr<ValueCondition>> conditions;

  bool Meets() const override;
  std::string Description() const override;
  std::vector<std::string> Descriptions() const;
  std::string DetailedDescription() const;
  void Setup() override;
  void TearDown() override;

 private:
  /// Only what holds now is told on.
  void OnConditionChanged(ValueCondition& condition);
};
