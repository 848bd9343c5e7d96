#pragma once
#include "engine/reflect/WiredEvent.h"
#include "engine/scene/Component.h"
#include "model/idlekit/World.h"
#include "model/values/IDataHolder.h"

namespace ElbrinExtra::Idle {

/// Follows the current world of the sample universe.
class WorldChangeListener : public engine::Component, public DataArchitecture::IDataHolder {
  DESCRIBED(WorldChangeListener, engine::Component, DataArchitecture::IDataHolder)

 public:
  engine::WiredEvent<Idle::World*> onWorldChanged;

  Idle::World* World() const { return world_.Get(); }
  void SetWorld(Idle::World* world);
  const std::vector<std::string>& DataChannelLabels() const override;

  void OnEnable() override;
  void OnDisable() override;

 private:
  engine::Ref<Idle::World> world_;
};

}  // namespace ElbrinExtra::Idle
