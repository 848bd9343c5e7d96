#pragma once
#include "engine/scene/Component.h"
#include "ui/framework/IDataProvider.h"

namespace Corvane::Idle {
class World;
}

/// A badge: it tells that something can be done in the current world, and what shows it is bound to it.
/// Derived ones work out their state in OnWorldSet, and listen to what may change it in ResetListeners.
class AUINotification : public engine::Component, public Corvane::IDataProvider {
  DESCRIBED(AUINotification, engine::Component, Corvane::IDataProvider)

 public:
  /// Null before there is one.
  Corvane::Idle::World* World() const { return world_.Get(); }
  /// Looks at the current world anew.
  void ResetAll();
  void RebindAll() { TriggerChanged(-1); }
  void RebindDynamic() { TriggerChanged("dynamic"); }

  const engine::Type* GetDataType() const override { return engine::See(*this).type; }
  engine::Value GetData() const override { return this; }
  /// "default", "dynamic"
  const std::vector<std::string>& BindingFilters() const override;

  void OnEnable() override;
  void OnDisable() override { ResetListeners(true, false); }

 protected:
  virtual void OnWorldSet() {}
  /// Stops listening, begins to, or both; those that override it call this one first.
  virtual void ResetListeners(bool remove, bool add);
  /// What that does with each event.
  template <auto Method, class E, class R> static void Connect(E& event, R* badge, bool remove, bool add) {
    if (remove) event.template Remove<Method>(badge);
    if (add) event.template Add<Method>(badge);
  }

 private:
  engine::Ref<Corvane::Idle::World> world_;
};
