#pragma once
#include "engine/reflect/Type.h"
#include "engine/scene/Component.h"

namespace engine {
class LayoutGroup;
}

namespace ElbrinExtra {

/// Has the layout of its object done anew.
class LayoutRefresher : public engine::Component {
  DESCRIBED(LayoutRefresher, engine::Component)

 public:
  void Refresh();
  /// Two frames later, if it is active now.
  void Refresh_Delay();
  static void StaticRefresh(engine::SceneObject& object);

 private:
  engine::Ref<engine::LayoutGroup> group_;
};

}  // namespace ElbrinExtra
