/*
 * Builds each node at once but leaves its links to a function stored beside it, since the inputs
 * may be declared later or not exist yet. Once all nodes are there, running these functions with a
 * lookup by name ties the graph together. Nodes without named inputs get no such function.
 */
#include "model/idle/NodeTable.h"

#include "model/idle/BridgeParameter.h"
#include "model/idle/TwoParamsEvaluator.h"

namespace Corvane::Idle {
namespace {

// For evaluators with exactly two operands, which start as null and are filled by the wiring. The
// names are captured as pointers, so the text must live until then, as string literals do.
template <class E>
NodeTable::Declaration Two(const char* kind, const char* name, const char* a, const char* b) {
  auto node = engine::Make<E>(name, nullptr, nullptr);
  auto* raw = node.get();  // owned by the same declaration
  return {kind, name, std::move(node), [raw, a, b](const NodeTable::Find& find) {
            raw->SetA(find(a));
            raw->SetB(find(b));
          }};
}

}  // namespace

void NodeTable::Parameter(const char* name, double value) {
  declarations.push_back({"Parameter", name, engine::Make<Idle::Parameter>(name, value), nullptr});
}

void NodeTable::Constant(const char* name, double value) {
  declarations.push_back({"ConstantParameter", name, engine::Make<ConstantParameter>(name, value), nullptr});
}

void NodeTable::Bound(const char* name, double min, double max) {
  declarations.push_back({"BoundParameter", name, engine::Make<BoundParameter>(name, min, max), nullptr});
}

void NodeTable::Bridge(const char* name, double defaultValue) {
  declarations.push_back(
      {"BridgeParameter", name, engine::Make<BridgeParameter>(name, defaultValue), nullptr});
}

// A plain bridge whose empty wiring is filled in afterwards. The cast holds because Bridge has
// just put its node at the back.
void NodeTable::BridgeTo(const char* name, const char* source, double defaultValue) {
  Bridge(name, defaultValue);
  auto* bridge = static_cast<BridgeParameter*>(declarations.back().node.get());
  declarations.back().wire = [bridge, source](const Find& find) { bridge->SetSource(find(source)); };
}

void NodeTable::Clamped(const char* name, const char* source, double min, double max) {
  auto node = engine::Make<ClampedParameter>(name, nullptr, min, max);
  auto* clamped = node.get();
  declarations.push_back({"ClampedParameter", name, std::move(node),
                          [clamped, source](const Find& find) { clamped->SetSource(find(source)); }});
}

void NodeTable::AddEvaluator(const char* kind, const char* name, std::shared_ptr<AbstractEvaluator> node,
                             Inputs inputs) {
  // Taken before the pointer is moved into the declaration, which leaves `node` null. The raw
  // pointer is valid as long as something owns the node, so the wiring must not outlive it.
  auto* evaluator = node.get();
  declarations.push_back(
      {kind, name, std::move(node), [evaluator, inputs = std::move(inputs)](const Find& find) {
         // Inputs are added in the order they were listed, which matters to evaluators that go by
         // position. An empty list adds nothing.
         for (const char* input : inputs) evaluator->Add(find(input));
       }});
}

void NodeTable::Subtract(const char* name, const char* a, const char* b) {
  declarations.push_back(Two<SubtractEvaluator>("Subtract", name, a, b));
}
void NodeTable::Div(const char* name, const char* a, const char* b) {
  declarations.push_back(Two<DivEvaluator>("Div", name, a, b));
}
void NodeTable::Pow(const char* name, const char* a, const char* b) {
  declarations.push_back(Two<PowEvaluator>("Pow", name, a, b));
}

// Takes the node from Two but replaces its wiring, which knows nothing of the condition. The new
// one has to set all three inputs itself, or `a` and `b` would stay null.
void NodeTable::Ternary(const char* name, const char* condition, const char* a, const char* b) {
  declarations.push_back(Two<TernaryEvaluator>("Ternary", name, a, b));
  auto* ternary = static_cast<TernaryEvaluator*>(declarations.back().node.get());
  declarations.back().wire = [ternary, condition, a, b](const Find& find) {
    ternary->SetCondition(find(condition));
    ternary->SetA(find(a));
    ternary->SetB(find(b));
  };
}

}  // namespace Corvane::Idle
