#pragma once
#include "model/idle/IParameter.h"

namespace Corvane::Idle {

/// Follows another node, which may be chosen and changed while the game runs.
class BridgeParameter : public IParameter {
 public:
  explicit BridgeParameter(std::string name = {}, SecuredDouble defaultValue = 0)
      : IParameter(std::move(name)), defaultValue_(defaultValue) {}
  BridgeParameter(std::string name, IParameter* source, SecuredDouble defaultValue);

  /// It cannot be set; its source can.
  void SetValue(SecuredDouble value) override;
  IParameter* Source() const { return source_; }
  void SetSource(IParameter* source) { Rewire(source_, source); }
  void Connect(IParameter* source) { SetSource(source); }
  void Disconnect() { SetSource(nullptr); }
  std::string Description() const override;

 protected:
  double Compute() const override;
  void OnInputLost(IParameter& input) override;
  std::string SourceName() const { return source_ ? source_->Name() : std::string(); }

 private:
  IParameter* source_ = nullptr;
  SecuredDouble defaultValue_;
};

/// A bridge whose value stays between two bounds. Setting it sets its source.
class ClampedParameter : public BridgeParameter {
 public:
  ClampedParameter(std::string name, IParameter* source, SecuredDouble min, SecuredDouble max);
  void SetValue(SecuredDouble value) override;
  SecuredDouble Min() const { return min_; }
  SecuredDouble Max() const { return max_; }
  void SetMin(SecuredDouble min);
  void SetMax(SecuredDouble max);
  std::string Description() const override;

 protected:
  double Compute() const override;

 private:
  SecuredDouble min_, max_;
};

}  // namespace Corvane::Idle
