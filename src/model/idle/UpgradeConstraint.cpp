#include "model/idle/UpgradeConstraint.h"

#include "engine/reflect/Describe.h"
#include "ui/framework/IValueTrigger.h"
#include "utility/runtime/Logger.h"

namespace Corvane::Idle {

DESCRIBE(UpgradeConstraint::Constraint) {
  type.Field<&Constraint::level>("level");
  type.Field<&Constraint::condition>("condition");
}
DESCRIBE(UpgradeConstraint) { type.Field<&UpgradeConstraint::constraints>("constraints"); }

void UpgradeConstraint::Constraint::Setup() {
  if (condition) condition->Setup();
}
void UpgradeConstraint::Constraint::TearDown() {
  if (condition) condition->TearDown();
}

void UpgradeConstraint::Constraint::Register(const engine::Handler<int, double>& listener, bool add) {
  if (!Valid()) return;
  auto& changed = condition->Target()->ValueChanged;
  add ? changed.Add(listener) : changed.Remove(listener);
}

void UpgradeConstraint::Constraint::ListenFor(UpgradeConstraint& owner) {
  owner_ = &owner;
  if (!Valid() || std::exchange(listening_, true)) return;
  Register(engine::Handler<int, double>::To<&Constraint::OnValueChanged>(this), true);
}

void UpgradeConstraint::Constraint::StopListening() {
  if (!std::exchange(listening_, false)) return;
  Register(engine::Handler<int, double>::To<&Constraint::OnValueChanged>(this), false);
}

void UpgradeConstraint::Constraint::OnValueChanged(int /*category*/, double /*value*/) {
  if (owner_) owner_->Changed();
}

UpgradeConstraint::Constraints UpgradeConstraint::AllConstraints() const {
  Constraints all = constraints;
  all.insert(all.end(), DynamicConstraints.begin(), DynamicConstraints.end());
  return all;
}

void UpgradeConstraint::Setup(engine::Object* parent) {
  parent_ = parent;
  for (const auto& constraint : AllConstraints()) {
    constraint->Setup();
    constraint->ListenFor(*this);
    if (constraint->Valid()) continue;
    Logger::Error<UpgradeConstraint>("Invalid constraint of level {0} on {1}", constraint->level, parent_);
  }
}

void UpgradeConstraint::TearDown() {
  for (const auto& constraint : AllConstraints()) {
    constraint->StopListening();
    constraint->TearDown();
  }
}

void UpgradeConstraint::UpdateLevel(int level) {
  for (const auto& constraint : AllConstraints()) {
    if (constraint->level < level) constraint->StopListening();
  }
}

UpgradeConstraint::Constraint* UpgradeConstraint::GetConstraint(int level) const {
  for (const Constraints* list : {&constraints, &DynamicConstraints}) {
    for (const auto& constraint : *list) {
      if (constraint->level == level) return constraint.get();
    }
  }
  return nullptr;
}

bool UpgradeConstraint::Meets(int level) const {
  const Constraint* constraint = GetConstraint(level);
  return !constraint || constraint->Meets();
}

std::string UpgradeConstraint::ConstraintString(int level) const {
  const Constraint* constraint = GetConstraint(level);
  return constraint ? constraint->Description() : std::string();
}

}  // namespace Corvane::Idle
