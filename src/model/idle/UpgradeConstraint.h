#pragma once
#include <memory>
#include <string>
#include <vector>

#include "ui/framework/ValueCondition.h"

namespace Corvane::Idle {

/// Levels that can be bought only once something else in the game is as far.
class UpgradeConstraint : public engine::Object {
  DESCRIBED(UpgradeConstraint, engine::Object)

 public:
  class Constraint : public engine::Object {
    DESCRIBED(Constraint, engine::Object)

   public:
    std::int32_t level = 0;  // whose purchase it guards
    std::shared_ptr<ValueCondition> condition;

    Constraint() = default;
    Constraint(int level, std::shared_ptr<ValueCondition> condition)
        : level(level), condition(std::move(condition)) {}

    std::string Description() const { return condition ? condition->Description() : std::string(); }
    bool Meets() const { return condition && condition->Meets(); }
    bool Valid() const { return condition && condition->Valid(); }

    // Of its condition.
    void Setup();
    void TearDown();
    /// Lets one more listener hear what its condition hears, or one less. Nothing without a valid condition.
    void Register(const engine::Handler<int, double>& listener, bool add);

   private:
    friend class UpgradeConstraint;
    void ListenFor(UpgradeConstraint& owner);
    void StopListening();
    void OnValueChanged(int category, double value);
    engine::Ref<UpgradeConstraint> owner_;
    bool listening_ = false;
  };
  using Constraints = std::vector<std::shared_ptr<Constraint>>;

  Constraints constraints;         // those that were authored
  Constraints DynamicConstraints;  // added by the owner while the game runs

  /// Something that a level above the current one waits for has another value.
  engine::Event<> Changed;

  void Setup(engine::Object* parent);
  void TearDown();
  /// What levels up to this one waited for is of no interest any more.
  void UpdateLevel(int level);

  /// The first one of that level, authored ones first, or none.
  Constraint* GetConstraint(int level) const;
  bool Meets(int level) const;
  std::string ConstraintString(int level) const;
  const Constraints& StaticConstraints() const { return constraints; }
  Constraints AllConstraints() const;
  engine::Object* Parent() const { return parent_.Get(); }

 private:
  engine::Ref<engine::Object> parent_;
};

}  // namespace Corvane::Idle
