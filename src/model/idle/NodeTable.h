/*
 * Collects declarations of nodes in two stages: the calls create the nodes and note the names of
 * their inputs, and the stored `wire` functions link them later. A set of parameters can therefore
 * name inputs in any order, even ones declared further down. The evaluator calls all pass through
 * one template, while the others write their declaration themselves.
 */
#pragma once
#include <functional>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "model/idle/AbstractEvaluator.h"

namespace Corvane::Idle {

/// The nodes that a set of parameters has: each is declared with its name, and the names of what it is made
/// of. The first declaration of a name counts.
class NodeTable {
 public:
  using Names = std::initializer_list<const char*>;
  using Find = std::function<Corvane::Idle::IParameter*(const char* name)>;  // throws when there is none

  void Parameter(const char* name, double value);
  void Constant(const char* name, double value);
  void Bound(const char* name, double min, double max);
  // Declares no source, so its `wire` is empty; BridgeTo is the variant that names one within the
  // same table.
  void Bridge(const char* name, double defaultValue = 0);
  void BridgeTo(const char* name, const char* source, double defaultValue = 0);
  void Clamped(const char* name, const char* source, double min, double max);

  // Without inputs the node is still declared, and others can be added to it later, as the machine
  // groups rely on.
  void Sum(const char* name, Names inputs = {}) { Evaluator<SumEvaluator>("Sum", name, inputs); }
  void Product(const char* name, Names inputs = {}) { Evaluator<ProductEvaluator>("Product", name, inputs); }
  void Average(const char* name, Names inputs = {}) { Evaluator<AverageEvaluator>("Average", name, inputs); }
  void NonZeroAverage(const char* name, Names inputs = {}) {
    Evaluator<NonZeroAverageEvaluator>("NonZeroAverage", name, inputs);
  }
  void FirstNonZero(const char* name, Names inputs = {}) {
    Evaluator<FirstNonZeroEvaluator>("FirstNonZero", name, inputs);
  }
  void AdaptProduct(const char* name, Names inputs = {}) {
    Evaluator<AdaptProductEvaluator>("AdaptProduct", name, inputs);
  }
  void SumStack(const char* name, Names inputs = {}) {
    Evaluator<SumStackEvaluator>("SumStack", name, inputs);
  }
  void SumInversed(const char* name, Names inputs = {}) {
    Evaluator<SumInversedEvaluator>("SumInversed", name, inputs);
  }
  void OneSum(const char* name, Names inputs = {}, double constant = 1) {
    Evaluator<OneSumEvaluator>("OneSum", name, inputs, constant);
  }
  void Min(const char* name, Names inputs = {}, double defaultValue = kMostPositive) {
    Evaluator<MinEvaluator>("Min", name, inputs, defaultValue);
  }
  void Max(const char* name, Names inputs = {}, double defaultValue = kMostNegative) {
    Evaluator<MaxEvaluator>("Max", name, inputs, defaultValue);
  }

  void Subtract(const char* name, const char* a, const char* b);
  // Order counts: `a` is the dividend and `b` the divisor, as in a speed made of 1 and a duration.
  void Div(const char* name, const char* a, const char* b);
  void Pow(const char* name, const char* a, const char* b);
  void Ternary(const char* name, const char* condition, const char* a, const char* b);

  // Both texts are kept as bare pointers and must outlive the declaration. `kind` is a label:
  // Bridge and BridgeTo share one and differ in `wire` alone.
  struct Declaration {
    const char* kind;
    const char* name;
    std::shared_ptr<IParameter> node;
    // Empty for nodes without named inputs, so test it before the call: an empty std::function
    // throws.
    std::function<void(const Find& find)> wire;  // once all nodes are there
  };
  // Repeated names are all kept here, in order of declaration. Growing the vector moves the
  // declarations but not the nodes, so the raw pointers held by `wire` stay good.
  std::vector<Declaration> declarations;

 private:
  using Inputs = std::vector<const char*>;
  void AddEvaluator(const char* kind, const char* name, std::shared_ptr<AbstractEvaluator> node,
                    Inputs inputs);
  // Extra arguments go to the constructor after the name: Max("X", {}, 0) makes a MaxEvaluator
  // from "X" and 0. The names are copied into a vector because the array behind an
  // initializer_list ends with the caller's statement, long before the wiring.
  template <class E, class... A>
  void Evaluator(const char* kind, const char* name, Names inputs, A... arguments) {
    AddEvaluator(kind, name, engine::Make<E>(name, arguments...), Inputs(inputs));
  }
};

}  // namespace Corvane::Idle
