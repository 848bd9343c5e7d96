#pragma once
#include <unordered_map>
#include <vector>

#include "engine/scene/Component.h"
#include "utility/core/Ranges.h"

namespace engine {
class Canvas;
}

namespace ElbrinExtra {

/// Draws the canvases on its object and below it one over the other, in the order in which they stand there.
class CanvasSorter : public engine::Component {
  DESCRIBED(CanvasSorter, engine::Component)

 public:
  struct Place {
    float planeDistance;
    int sortingOrder;
  };

  bool sortOnAwake = true, includeInactive = true;
  RangeFloat distanceRange{10000, 1000};
  std::int32_t sortingOrderStart = 0, sortingOrderStep = 10;

  void Sort();
  std::unordered_map<engine::Canvas*, Place> Calculate() const;
  std::vector<engine::Canvas*> GetCanvases() const;

  void OnWake() override {
    if (sortOnAwake) Sort();
  }
};

}  // namespace ElbrinExtra
