#pragma once
#include "services/persistence/IDataPersistent.h"

// What a world tells those who live in it.

namespace Corvane {

/// Told around a rebuild of a world's data: after another save has taken the place of the present one, and
/// when an event's world is joined.
class IRedata {
 public:
  virtual ~IRedata() = default;
  virtual void BeforeRedata() = 0;
  virtual void RedataReset() = 0;
  virtual void AfterRedata() = 0;
};

namespace Idle {

class World;

/// Wakes, is loaded, and begins; later it is saved, and rebuilt or reset as often as the player likes. All of
/// it may come again on the same object.
class IAppLifeCycle : public virtual IDataPersistent, public virtual IRedata {
 public:
  virtual void Wakeup(World* world) = 0;
  virtual void Begin() = 0;
  virtual void Shutdown() = 0;
  virtual void Prestige() = 0;
};

/// Something else that wakes with a world.
class IWorldWakeup {
 public:
  virtual ~IWorldWakeup() = default;
  virtual void Wakeup(World* world) = 0;
  virtual void Shutdown() = 0;
};

class IWorldHooker {
 public:
  virtual ~IWorldHooker() = default;
  virtual void OnBeforeJoinEvent() = 0;
};

/// Told when somebody has set the device's clock back.
class ITimeCheatHandler {
 public:
  virtual ~ITimeCheatHandler() = default;
  virtual void HandleTimeCheat() = 0;
};

}  // namespace Idle
}  // namespace Corvane
