#include "model/idle/Activator.h"

#include "engine/reflect/Describe.h"
#include "model/idle/AbstractEvaluator.h"
#include "model/idle/BridgeParameter.h"
#include "ui/framework/ValueCondition.h"
#include "utility/runtime/Logger.h"

namespace Corvane::Idle {
namespace {

std::string ClassOf(const ParameterSelector& selector) { return engine::TypeName(typeid(*selector.target)); }

}  // namespace

// ---- ParameterValve

void ParameterValve::Release() {
  lastTargetValue_ = target_->Value();
  source_->Changed.Set<&ParameterValve::OnSourceChanged>(this);
  OnSourceChanged(*source_);
}

void ParameterValve::Block(SecuredDouble lastDrop) {
  if (source_) source_->Changed.Remove<&ParameterValve::OnSourceChanged>(this);
  if (target_) target_->SetValue(lastDrop);
}

void ParameterValve::OnSourceChanged(IParameter& source) {
  if (target_) target_->SetValue(source.Value());
}

// ---- Activator

DESCRIBE(Activator) {
  type.Field<&Activator::src>("src");
  type.Field<&Activator::dst>("dst");
  type.Field<&Activator::mode>("mode");
}

void Activator::Setup() {
  activated_ = false;
  valve_.reset();
}

void Activator::Activate(bool active) {
  IParameter *source = src.Value(), *target = dst.Value();
  if (source && target) return Switch(*source, *target, active);
  Logger::Error<Activator>("Invalid src {0} or dst {1}", src.target, dst.target);
}

void Activator::ActivateSilent(bool active) {
  IParameter *source = src.Value(), *target = dst.Value();
  if (source && target) Switch(*source, *target, active);
}

void Activator::Switch(IParameter& source, IParameter& target, bool active) {
  if (valve_ && !Activated()) CloseValve();  // the node that it poured from is gone
  if (Activated() == active) return;
  if (!Join(source, target, active)) {
    constexpr const char* kVerbs[] = {"contribute", "valve", "bridge"};
    Logger::Error<Activator>("Failed to {4} from {0} ({1}) to {2} ({3})", source.Name(), ClassOf(src),
                             target.Name(), ClassOf(dst), kVerbs[static_cast<int>(mode)]);
  }
  activated_ = active;
  joined_[0] = &source;
  joined_[1] = &target;
}

/// False when the target is not of the kind that the mode needs.
bool Activator::Join(IParameter& source, IParameter& target, bool active) {
  switch (mode) {
    case Mode::Contribute: {
      auto* evaluator = dynamic_cast<AbstractEvaluator*>(&target);
      if (evaluator) active ? evaluator->Add(&source) : evaluator->Remove(&source);
      return evaluator;
    }
    case Mode::Valve: {
      if (!dynamic_cast<Parameter*>(&target)) return false;
      if (!active) {
        CloseValve();
      } else if (source.DependsOn(target)) {
        Logger::Error<Activator>("{0} cannot be poured into {1}, which it is made of", source.Description(),
                                 target.Description());
      } else {
        valve_ = engine::Make<ParameterValve>(source, target);
        valve_->Release();
      }
      return true;
    }
    case Mode::Bridge: {
      auto* bridge = dynamic_cast<BridgeParameter*>(&target);
      if (bridge) bridge->SetSource(active ? &source : nullptr);
      return bridge;
    }
  }
  return true;
}

void Activator::CloseValve() {
  if (valve_) valve_->Block();
  valve_.reset();
}

// ---- ConditionalActivator

DESCRIBE(ConditionalActivator) {
  type.Field<&ConditionalActivator::name>("name");
  type.Field<&ConditionalActivator::condition>("condition");
  type.Field<&ConditionalActivator::activators>("activators");
}

void ConditionalActivator::Setup() {
  activated_ = false;
  if (condition) condition->Setup();
  for (const auto& activator : activators) activator->Setup();
}

void ConditionalActivator::Begin() {
  StopListening();
  if (!condition) return;
  if (condition->Meets()) {
    Activate(true);
  } else {
    condition->Listen<&ConditionalActivator::OnConditionChanged>(this, true);
  }
}

void ConditionalActivator::StopListening() {
  if (condition) condition->Changed.Remove<&ConditionalActivator::OnConditionChanged>(this);
}

void ConditionalActivator::OnConditionChanged(ValueCondition& changed) {
  if (activated_ || !changed.Meets()) return;
  Activate(true);
  StopListening();
}

void ConditionalActivator::Activate(bool active) {
  activated_ = active;
  for (const auto& activator : activators) activator->Activate(active);
}

void ConditionalActivator::ActivateSilent(bool active) {
  activated_ = active;
  for (const auto& activator : activators) activator->ActivateSilent(active);
}

void ConditionalActivator::TearDown() {
  StopListening();
  if (condition) condition->TearDown();
  for (const auto& activator : activators) activator->TearDown();
}

}  // namespace Corvane::Idle
