#pragma once
#include "engine/base/Color.h"
#include "engine/reflect/Type.h"
#include "engine/scene/Component.h"

class CommonStorage;
namespace engine {
class Text;
}

/// Stands on the pile of its parent and tells how much lies there, in another colour when no more goes on it.
/// Nothing is seen of it on an empty one.
class PileCount : public engine::Component {
  DESCRIBED(PileCount, engine::Component)

 public:
  engine::Ref<engine::Text> text;  // on the bubble that comes and goes
  engine::Color fullColor;

  void OnWake() override;
  void OnFrame() override;

 private:
  engine::Ref<CommonStorage> pile_;
  engine::Color color_;
  float count_ = -1, capacity_ = -1;  // of what is shown
};
