#pragma once
#include "engine/reflect/WiredEvent.h"
#include "engine/scene/Component.h"
#include "model/values/IDataHolder.h"
#include "ui/framework/IDataProvider.h"

namespace Corvane::Idle {
class World;
}

/// Shows the current world, and follows the player from one to the next.
class ACurrentWorldView : public engine::Component,
                          public Corvane::IDataProvider,
                          public ElbrinExtra::DataArchitecture::IDataHolder {
  DESCRIBED(ACurrentWorldView, engine::Component, Corvane::IDataProvider,
            ElbrinExtra::DataArchitecture::IDataHolder)

 public:
  engine::WiredEvent<Corvane::Idle::World*> onWorldSet;

  /// Null before there is one.
  Corvane::Idle::World* World() const { return world_.Get(); }
  bool IsMainWorld() const;
  bool IsEventWorld() const;
  void SetWorld(Corvane::Idle::World* world);
  void ResetWorld();

  /// Tells binders and data setters alike.
  void TriggerChanged(std::int32_t mask) override;
  using IDataProvider::TriggerChanged;

  const engine::Type* GetDataType() const override { return engine::See(*this).type; }
  engine::Value GetData() const override { return this; }

  void OnEnable() override;
  void OnDisable() override;

 protected:
  // Also when it is the same world once more.
  virtual void BeforeWorldSwitch() {}
  virtual void AfterWorldSwitch() {}
  virtual void InvokeWorldSet() { onWorldSet(World()); }

 private:
  engine::Ref<Corvane::Idle::World> world_;
};
