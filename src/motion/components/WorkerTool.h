#pragma once
#include "engine/reflect/Type.h"
#include "engine/scene/Component.h"

/// Something that a figure can hold. It is seen while it is needed.
class WorkerTool : public engine::Component {
  DESCRIBED(WorkerTool, engine::Component)

 public:
  enum class ToolType : std::int32_t {
    None = 0,
    Axe = 10,
    Saw = 20,
    Chilse = 30,
    Hammer = 40,
    BuildHammer = 100,
    PaintRoller = 101,
    PaintBrush = 102,
    PaintCan = 103
  };
  friend DESCRIBED_ENUM(ToolType, None, Axe, Saw, Chilse, Hammer, BuildHammer, PaintRoller, PaintBrush,
                        PaintCan);
  enum class Hand : std::int32_t { None = 0, Left = 1, Right = 2, DualHand = 4 };
  friend DESCRIBED_FLAGS(Hand, None, Left, Right, DualHand);

  ToolType type = ToolType::None;
  Hand hand = Hand::None;
};

constexpr WorkerTool::Hand operator|(WorkerTool::Hand a, WorkerTool::Hand b) {
  return static_cast<WorkerTool::Hand>(static_cast<std::int32_t>(a) | static_cast<std::int32_t>(b));
}

namespace HandUtils {

/// Whether they have a hand in common.
constexpr bool Contains(WorkerTool::Hand hand, WorkerTool::Hand other) {
  return (static_cast<std::int32_t>(hand) & static_cast<std::int32_t>(other)) != 0;
}

}  // namespace HandUtils
