#pragma once
#include "engine/scene/Component.h"
#include "ui/framework/IDataProvider.h"

namespace Corvane::Idle {
class World;
}

/// Shows the current world, or another one.
class WorldDataProvider : public engine::Component, public Corvane::IDataProvider {
  DESCRIBED(WorldDataProvider, engine::Component, Corvane::IDataProvider)

 public:
  Corvane::Idle::World* World() const { return world_.Get(); }
  void SetWorld(Corvane::Idle::World* world);
  void ResetWorld();
  void OnWorldChanged(Corvane::Idle::World& world, std::int32_t what);

  const engine::Type* GetDataType() const override;
  engine::Value GetData() const override;
  /// The names of World::ChangeFlag.
  const std::vector<std::string>& BindingFilters() const override;

  void OnEnable() override;
  void OnDisable() override;

 private:
  engine::Ref<Corvane::Idle::World> world_;
};
