#pragma once
#include <memory>
#include <string>
#include <vector>

#include "engine/object/Event.h"
#include "engine/reflect/Type.h"
#include "model/values/SecuredDouble.h"

namespace Corvane::Idle {

class IParameter;

/// A node's `Changed`. Links between nodes and listeners from outside share one order of subscription.
class ChangedEvent : public engine::detail::EventBase {
 public:
  using Handler = engine::Handler<IParameter&>;

  template <auto Method, class R> void Add(R* receiver) { Add(Handler::template To<Method>(receiver)); }
  template <auto Method, class R> void Remove(R* receiver) { Remove(Handler::template To<Method>(receiver)); }
  /// One subscription, however often this is called; it moves to the end.
  template <auto Method, class R> void Set(R* receiver) {
    const auto handler = Handler::template To<Method>(receiver);
    while (Remove(handler)) {
    }
    Add(handler);
  }
  void Add(const Handler& handler);
  bool Remove(const Handler& handler);

 private:
  friend class IParameter;
  explicit ChangedEvent(IParameter& node) : node_(node) {}
  void Link(IParameter& dependant);
  void Unlink(IParameter& dependant);
  void Walk(IParameter& argument);
  void UpdateWatched();

  IParameter& node_;
  bool watched_ = false;  // somebody listens here or at what depends on the node: else no event travels
};

/// A number of the game that others may be made of. Numbers are worked out when they are read, and kept until
/// something that they are made of changes. Nodes are shared; a link ends with either of its ends.
class IParameter : public engine::Object {
  DESCRIBED(IParameter, engine::Object)

 public:
  ~IParameter() override;

  /// Tells that the value may be another. All nodes that depend on this one know it before anybody is told.
  ChangedEvent Changed;

  SecuredDouble Value() const { return fresh_ ? value_ : Refresh(); }
  virtual void SetValue(SecuredDouble value) = 0;
  const std::string& Name() const { return name_; }
  void SetName(std::string name) { name_ = std::move(name); }
  /// For log lines.
  virtual std::string Description() const;
  /// It is the other one, or made of it.
  bool DependsOn(const IParameter& other) const;

 protected:
  explicit IParameter(std::string name) : Changed(*this), name_(std::move(name)) {}

  virtual double Compute() const = 0;
  /// Something that this node read from is gone.
  virtual void OnInputLost(IParameter& /*input*/) {}
  void OnEnd() override;

  /// Makes `input` one of the nodes that this one is made of. False, with an error logged, when it is made of
  /// this one itself.
  bool Attach(IParameter& input);
  void Detach(IParameter& input);
  /// Puts another input, or none, in the place of the one that `slot` names.
  void Rewire(IParameter*& slot, IParameter* input);
  /// Its value and all that is made of it must be worked out anew.
  void Invalidate();
  void RaiseChanged();
  /// Both, for a node that is made of something else than before.
  void Renew();
  void Tell(IParameter& argument) { Changed.Walk(argument); }

  const std::vector<IParameter*>& Inputs() const { return inputs_; }
  void Store(double value) {
    value_ = value;
    fresh_ = true;
  }
  double Stored() const { return value_; }

 private:
  friend class ChangedEvent;
  double Refresh() const;
  void InvalidateDependants();

  mutable double value_ = 0;
  mutable bool fresh_ = false;
  std::vector<IParameter*> inputs_, dependants_;
  std::string name_;
};

}  // namespace Corvane::Idle
