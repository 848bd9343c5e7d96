#include "model/idle/TwoParamsEvaluator.h"

#include <cmath>
#include <stdexcept>

#include "engine/text/Format.h"
#include "utility/runtime/Logger.h"

namespace Corvane::Idle {
namespace {

std::string NameOf(const IParameter* node) { return node ? node->Name() : std::string(); }

}  // namespace

TwoParamsEvaluator::TwoParamsEvaluator(std::string name, SecuredDouble a, SecuredDouble b)
    : IParameter(std::move(name)),
      ownA_(engine::Make<Parameter>("A", a)),
      ownB_(engine::Make<Parameter>("B", b)) {
  SetA(ownA_.get());
  SetB(ownB_.get());
}

TwoParamsEvaluator::TwoParamsEvaluator(std::string name, IParameter* a, IParameter* b)
    : IParameter(std::move(name)) {
  SetA(a);
  SetB(b);
}

void TwoParamsEvaluator::SetValue(SecuredDouble /*value*/) {}

void TwoParamsEvaluator::OnInputLost(IParameter& input) {
  if (a_ == &input) a_ = nullptr;
  if (b_ == &input) b_ = nullptr;
}

double TwoParamsEvaluator::ValueOf(const IParameter* input) {
  if (!input) throw std::logic_error("a node that is made of two others lacks one of them");
  return input->Value();
}

std::string TwoParamsEvaluator::Description() const {
  return engine::Format("{0} ({1}, A={2}, B={3})", Name(), engine::TypeName(typeid(*this)), NameOf(a_),
                        NameOf(b_));
}

double PowEvaluator::Compute() const { return std::pow(ValueOf(A()), ValueOf(B())); }

TernaryEvaluator::TernaryEvaluator(std::string name, IParameter* condition, IParameter* a, IParameter* b)
    : IParameter(std::move(name)) {
  SetCondition(condition);
  SetA(a);
  SetB(b);
}

void TernaryEvaluator::SetValue(SecuredDouble /*value*/) {
  Logger::Error(engine::TypeName(typeid(*this)), "{0}: setter is not allowed", Name());
}

double TernaryEvaluator::Compute() const {
  if (!condition_) throw std::logic_error(Name() + " has no condition");
  const IParameter* chosen = condition_->Value() > 0.00001 ? a_ : b_;
  if (!chosen) throw std::logic_error(Name() + " has nothing to choose");
  return chosen->Value();
}

void TernaryEvaluator::OnInputLost(IParameter& input) {
  for (IParameter** slot : {&condition_, &a_, &b_}) {
    if (*slot == &input) *slot = nullptr;
  }
}

std::string TernaryEvaluator::Description() const {
  return engine::Format("{0} ({1}, Condition = {2}, A={3}, B={4})", Name(), engine::TypeName(typeid(*this)),
                        NameOf(condition_), NameOf(a_), NameOf(b_));
}

}  // namespace Corvane::Idle
