#pragma once
#include "engine/object/Static.h"
#include "engine/scene/Scenes.h"
#include "ui/framework/popups/AbstractPopupController.h"

namespace Corvane {

/// The controller of one layer of the screen, of which there is one.
template <class T> class APopupLayer : public AbstractPopupController {
 public:
  /// Null in a game without screens.
  static T* Instance() {
    auto& instance = engine::Static<engine::Ref<T>>();
    if (!instance) instance = engine::Scenes::Current().FindFirst<T>();
    return instance.Get();
  }
};

/// What the popup of a supervisor opens with.
struct SupervisorPopupData : engine::Object {
  SupervisorPopupData(engine::Object* supervisor, bool showNavigation)
      : supervisor(supervisor), showNavigation(showNavigation) {}
  engine::Ref<engine::Object> supervisor;
  bool showNavigation;
};

/// The main layer, with nearly all popups.
class PopupController : public APopupLayer<PopupController> {
  DESCRIBED(PopupController, AbstractPopupController)

 public:
  void ShowQuitGamePopup() { ShowNamed("QuitGamePopup"); }
  /// Over whatever shows. `showNavigation`: arrows lead to the neighbours of the supervisor.
  void ShowSupervisorPopup(engine::Object* supervisor, bool showNavigation, bool animated);
};

/// Over it: what the time away has earned.
class OfflinePopupController : public APopupLayer<OfflinePopupController> {
  DESCRIBED(OfflinePopupController, AbstractPopupController)
};

/// Over both: the way to another world.
class WorldTransitionPopupController : public APopupLayer<WorldTransitionPopupController> {
  DESCRIBED(WorldTransitionPopupController, AbstractPopupController)
};

/// Over all of them: what another device would show outside the game.
class SystemPopupController : public APopupLayer<SystemPopupController> {
  DESCRIBED(SystemPopupController, AbstractPopupController)
};

}  // namespace Corvane
