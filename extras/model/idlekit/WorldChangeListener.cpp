#include "model/idlekit/WorldChangeListener.h"

#include "engine/reflect/Describe.h"
#include "model/idlekit/Universe.h"

namespace ElbrinExtra::Idle {

DESCRIBE(WorldChangeListener) {
  type.Field<&WorldChangeListener::onWorldChanged>("onWorldChanged");
  type.Property<&WorldChangeListener::World>("World");
}

void WorldChangeListener::SetWorld(Idle::World* world) {
  world_ = world;
  onWorldChanged(world);
  DataArchitecture::IDataHolderUtils::InvokeDataChangedAll(*this);
}

const std::vector<std::string>& WorldChangeListener::DataChannelLabels() const {
  static const std::vector<std::string> labels{"world"};
  return labels;
}

void WorldChangeListener::OnEnable() {
  Universe::OnWorldChanged().Set<&WorldChangeListener::SetWorld>(this);
  const Universe* active = Universe::Active();
  if (active && active->CurrentWorld() != World()) SetWorld(active->CurrentWorld());
}
void WorldChangeListener::OnDisable() {
  Universe::OnWorldChanged().Remove<&WorldChangeListener::SetWorld>(this);
}

}  // namespace ElbrinExtra::Idle
