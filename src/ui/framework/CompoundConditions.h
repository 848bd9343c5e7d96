#pragma once
#include <memory>
#include <vector>

#include "ui/framework/ICondition.h"
#include "ui/framework/ValueCondition.h"

/// Several comparisons of which all, or any, must hold.
class CompoundConditions : public engine::Object, public ICondition {
  DESCRIBED(CompoundConditions, engine::Object, ICondition)

 public:
  enum class EvaluationMode : int { All, Any };
  friend DESCRIBED_ENUM(EvaluationMode, All, Any);

  EvaluationMode mode = EvaluationMode::All;
  std::vector<std::shared_ptr<ValueCondition>> conditions;

  EvaluationMode Mode() const { return mode; }
  const std::vector<std::shared_ptr<ValueCondition>>& Conditions() const { return conditions; }
  /// All its targets were triggers at the last Setup.
  bool Valid() const { return valid_; }
  bool Meets() const override;
  bool MeetsOrEmpty() const { return conditions.empty() || Meets(); }
  std::string Description() const override;
  void Setup() override;
  void TearDown() override;
  /// Writes what it waits for.
  void Log() const;

 private:
  void OnConditionChanged(ValueCondition& condition);
  bool valid_ = false;
};

/// That of the first condition which does not hold.
std::string FirstFailing(const std::vector<std::shared_ptr<ValueCondition>>& conditions);
