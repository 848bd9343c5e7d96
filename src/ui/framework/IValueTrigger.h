#pragma once
#include <string>
#include <utility>
#include <vector>

#include "engine/object/Event.h"
#include "engine/reflect/Type.h"

/// Something with a few numbers, its categories, that conditions can wait for. Truths are 1 and 0.
class IValueTrigger {
  DESCRIBED(IValueTrigger)

 public:
  virtual ~IValueTrigger() = default;

  /// A category and its value now.
  engine::Event<int, double> ValueChanged;

  /// A category is an index into these.
  virtual std::vector<std::string> CategoryNames() const = 0;
  virtual double GetCategoryValue(int category) const = 0;
  /// For people: that category at that value.
  virtual std::string GetDescription(int category, double value) const;
  /// Whether a designer may wait for that value, and what to tell him.
  virtual std::pair<bool, std::string> Validate(int category, double value) const;
};
