#pragma once
#include <memory>
#include <string>
#include <vector>

#include "engine/content/Asset.h"
#include "engine/reflect/Member.h"
#include "model/idle/Activator.h"
#include "utility/core/OrderedMap.h"

namespace Corvane::Idle {

class NodeTable;
class Parameters;

/// Marks a field whose number goes into a node of the set: `.With<AutoAssign>("Max")`.
struct AutoAssign : engine::Attribute {
  explicit AutoAssign(const char* node) : node(node) {}
  const char* node;
};
/// Marks a field or property that is given a node of a set: `.With<InjectParameter>("MicroBoosts")`.
struct InjectParameter : engine::Attribute {
  explicit InjectParameter(const char* node) : node(node) {}
  const char* node;
};

/// A node that code reads often: `BoundNode<> Earning{this, "Earning"};`, then `set.Earning()->Value()`. It
/// changes with each set-up.
class BoundNodeBase {
 public:
  BoundNodeBase(Parameters* set, const char* name);
  BoundNodeBase(const BoundNodeBase&) = delete;

 protected:
  friend class Parameters;
  virtual bool Bind(IParameter* node) = 0;  // false when the node is of another class
  virtual IParameter* Node() const = 0;
  const char* name_;
};
template <class T = IParameter> class BoundNode final : public BoundNodeBase {
 public:
  using BoundNodeBase::BoundNodeBase;
  T* operator()() const { return node_; }

 private:
  bool Bind(IParameter* node) override {
    node_ = dynamic_cast<T*>(node);
    return node_ || !node;
  }
  IParameter* Node() const override { return node_; }
  T* node_ = nullptr;
};

/// A named set of nodes that belong together, and the links from and to other sets. A class derived from this
/// declares the nodes; files hold the links and the numbers.
class Parameters : public engine::Asset, public IParameterContainer, public IConditionalParameterActivator {
  DESCRIBED(Parameters, engine::Asset, IParameterContainer)

 public:
  std::string name;
  std::vector<std::shared_ptr<Activator>> activators;
  std::vector<std::shared_ptr<ConditionalActivator>> _conditionalActivators;

  /// Makes all nodes anew; whoever held one reads it again. Links that were open are undone before. Throws
  /// when a declaration names a node that there is not.
  virtual void Setup();
  IParameter* Get(std::string_view key) const override;
  std::vector<std::string> Keys() const override;
  /// What a class of sets declares, before there is one; with `inherit` also what its bases do.
  static std::vector<std::string> AttributedParameterNames(const engine::Type& type, bool inherit);

  void Activate(bool active);
  void ConditionalParametersActivation() override;
  void DeactivateConditionalActivators();
  virtual void TearDown();

  /// Copies the numbers that the object's description marks into the nodes.
  void AssignFrom(const engine::Object& container);
  /// Gives the object the nodes that its description asks for.
  void Inject(engine::Object& target);
  /// Names the nodes for log lines; their keys stay.
  void Prefix(std::string_view prefix, bool propertyOnly);

 protected:
  /// A class calls its base's last, so that its own nodes come first, or not at all.
  virtual void Declare(NodeTable& nodes) const = 0;

 private:
  friend class BoundNodeBase;
  void Build();
  void Bind();

  OrderedMap<std::string, std::shared_ptr<IParameter>> parameters_;
  std::vector<BoundNodeBase*> bound_;
};

}  // namespace Corvane::Idle
