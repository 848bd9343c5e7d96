#include "model/idle/BridgeParameter.h"

#include <stdexcept>

#include "engine/text/Format.h"

namespace Corvane::Idle {

BridgeParameter::BridgeParameter(std::string name, IParameter* source, SecuredDouble defaultValue)
    : BridgeParameter(std::move(name), defaultValue) {
  SetSource(source);
}

void BridgeParameter::SetValue(SecuredDouble /*value*/) {}

void BridgeParameter::OnInputLost(IParameter& /*input*/) { source_ = nullptr; }

double BridgeParameter::Compute() const { return source_ ? source_->Value() : defaultValue_; }

std::string BridgeParameter::Description() const {
  return engine::Format("{0} ({1}, source={2})", Name(), engine::TypeName(typeid(*this)), SourceName());
}

ClampedParameter::ClampedParameter(std::string name, IParameter* source, SecuredDouble min, SecuredDouble max)
    : BridgeParameter(std::move(name)), min_(min), max_(max) {
  SetSource(source);
}

void ClampedParameter::SetValue(SecuredDouble value) {
  if (!Source()) throw std::logic_error(Name() + " has no source that could be set");
  Source()->SetValue(value);
}

void ClampedParameter::SetMin(SecuredDouble min) {
  min_ = min;
  Invalidate();
}

void ClampedParameter::SetMax(SecuredDouble max) {
  max_ = max;
  Invalidate();
}

double ClampedParameter::Compute() const {
  return SecuredDouble::Clamp(BridgeParameter::Compute(), min_, max_);
}

std::string ClampedParameter::Description() const {
  return engine::Format("{0} ({1}, source={2}, min={3}, max={4})", Name(), engine::TypeName(typeid(*this)),
                        SourceName(), min_, max_);
}

}  // namespace Corvane::Idle
