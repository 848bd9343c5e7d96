#pragma once
#include <string>
#include <vector>

#include "engine/reflect/WiredEvent.h"
#include "engine/scene/Component.h"

namespace engine {
class RectTransform;
class ScrollRect;
}  // namespace engine

namespace Corvane {

/// A place in a list that has a name. It stands on a direct child of the list's content.
class ScrollRectAnchor : public engine::Component {
  DESCRIBED(ScrollRectAnchor, engine::Component)

 public:
  std::string name;
  engine::WiredEvent<> onLocated;
};

/// Leads to the anchors of the list on its object.
class ScrollRectLocator : public engine::Component {
  DESCRIBED(ScrollRectLocator, engine::Component)

 public:
  const std::vector<engine::Ref<ScrollRectAnchor>>& Anchors() const { return anchors_; }
  void Locate(const std::string& anchorName);
  /// Two frames later, when the list is laid out.
  void Locate(ScrollRectAnchor& anchor);
  /// Its upper edge comes to that of the list, as far as the content reaches.
  void LocateImmediately(const engine::RectTransform& rect);

  void OnWake() override;

 private:
  engine::ScrollRect* Scroll() const;

  std::vector<engine::Ref<ScrollRectAnchor>> anchors_;
};

}  // namespace Corvane
