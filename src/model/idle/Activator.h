#pragma once
#include <memory>
#include <optional>

#include "model/idle/ParameterSelector.h"

class ValueCondition;

namespace Corvane::Idle {

class IActivator {
 public:
  virtual ~IActivator() = default;
  virtual bool Activated() const = 0;
  virtual void Setup() = 0;
  virtual void TearDown() = 0;
  virtual void Activate(bool active) = 0;
};

/// Pours the value of one node into another, and gives back what was there before.
class ParameterValve : public engine::Object {
 public:
  ParameterValve(IParameter& source, IParameter& target) : source_(&source), target_(&target) {}
  IParameter* Source() const { return source_.Get(); }
  IParameter* Target() const { return target_.Get(); }

  void Release();
  void Block() { Block(lastTargetValue_); }
  void Block(SecuredDouble lastDrop);

 private:
  void OnSourceChanged(IParameter& source);

  engine::Ref<IParameter> source_, target_;
  SecuredDouble lastTargetValue_;
};

/// A link between nodes of different sets that can be switched on and off. One whose ends are gone is off.
class Activator : public engine::Object, public IActivator {
  DESCRIBED(Activator, engine::Object)

 public:
  enum class Mode : int {
    Contribute,  // one more input of an evaluator
    Valve,       // the value that is poured into a plain parameter
    Bridge       // what a bridge follows
  };
  friend DESCRIBED_ENUM(Mode, Contribute, Valve, Bridge);

  ParameterSelector src, dst;
  Mode mode = Mode::Contribute;

  bool Activated() const override { return activated_ && joined_[0] && joined_[1]; }
  /// Open between two plain nodes; null in other modes, and while the link is off.
  const std::shared_ptr<ParameterValve>& Valve() const { return valve_; }
  void Setup() override;
  void TearDown() override { ActivateSilent(false); }
  void Activate(bool active) override;
  /// The same; ends that cannot be found are no error.
  void ActivateSilent(bool active);

 private:
  void Switch(IParameter& source, IParameter& target, bool active);
  bool Join(IParameter& source, IParameter& target, bool active);
  void CloseValve();

  bool activated_ = false;
  engine::Ref<IParameter> joined_[2];
  std::shared_ptr<ParameterValve> valve_;
};

/// Links that are switched on together once a condition holds, and then stay on.
class ConditionalActivator : public engine::Object, public IActivator {
  DESCRIBED(ConditionalActivator, engine::Object)

 public:
  std::string name;
  std::shared_ptr<ValueCondition> condition;
  std::vector<std::shared_ptr<Activator>> activators;

  bool Activated() const override { return activated_; }
  void Setup() override;
  /// Waits for the condition, unless it holds already.
  void Begin();
  void Activate(bool active) override;
  void ActivateSilent(bool active);
  void TearDown() override;

 private:
  void OnConditionChanged(ValueCondition& changed);
  void StopListening();

  bool activated_ = false;
};

}  // namespace Corvane::Idle
