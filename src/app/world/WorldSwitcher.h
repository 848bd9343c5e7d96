#pragma once
#include "engine/reflect/Type.h"
#include "engine/scene/Component.h"

namespace Corvane::Idle {
class World;
}

/// Takes the player to another world. Wire a button to Switch.
class WorldSwitcher : public engine::Component {
  DESCRIBED(WorldSwitcher, engine::Component)

 public:
  enum class Type : std::int32_t { Next, Index, WorldObject };
  friend DESCRIBED_ENUM(Type, Next, Index, WorldObject);

  Type type = Type::Next;  // after the last one comes the first
  int index = 0;
  engine::Ref<Corvane::Idle::World> world;

  /// Does nothing when the player is there already, or on the way somewhere.
  void Switch();
  /// The screen that hides the way. It leaves by itself.
  static void ShowTransition(Corvane::Idle::World& target);

 private:
  Corvane::Idle::World* Target() const;

  engine::RoutineHandle leaving_;
};
