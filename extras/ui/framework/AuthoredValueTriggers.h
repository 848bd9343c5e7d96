#pragma once
#include <string>
#include <vector>

#include "engine/content/Asset.h"
#include "ui/framework/IValueTrigger.h"

// Values that stand in files, so that conditions can be tried out with them.

struct AuthoredValue {
  DESCRIBED(AuthoredValue)
  std::string category;
  double value = 0;
};

/// Each category once, in alphabetical order; the first value of a category counts.
class ManualValueTrigger : public engine::Asset, public IValueTrigger {
  DESCRIBED(ManualValueTrigger, engine::Asset, IValueTrigger)

 public:
  using Value = AuthoredValue;
  std::vector<Value> values;

  std::vector<std::string> CategoryNames() const override;
  double GetCategoryValue(int category) const override;  // -1 for an unknown one
  std::string GetDescription(int category, double value) const override;
  std::pair<bool, std::string> Validate(int, double) const override { return {true, "Just Good"}; }
  void TriggerAll();
};

/// Each value is a category of its own.
class ScriptableValueTrigger : public engine::Asset, public IValueTrigger {
  DESCRIBED(ScriptableValueTrigger, engine::Asset, IValueTrigger)

 public:
  using Value = AuthoredValue;
  std::vector<Value> values;

  std::vector<std::string> CategoryNames() const override;
  double GetCategoryValue(int category) const override;  // 0 for an unknown one
  std::string GetDescription(int, double) const override { return {}; }
  void ChangeAll();
};
