#pragma once
#include <vector>

#include "ui/framework/popups/Popup.h"

class PrestigePopupDecorDots;
class PrestigeView;
namespace Corvane::Idle {
class World;
}
namespace ElbrinExtra {
class LayoutRefresher;
}
namespace engine {
class ScrollRect;
}

/// The ladder of factories, from the first one at its foot to those that nobody has seen yet. It opens where
/// the next one stands.
class PrestigePopup : public Corvane::Popup {
  DESCRIBED(PrestigePopup, Corvane::Popup)

 public:
  engine::Ref<engine::SceneObject> rungTemplate;
  engine::Ref<engine::ScrollRect> scrollRect;                 // its content holds the rungs
  engine::Ref<ElbrinExtra::LayoutRefresher> layoutRefresher;  // none: the whole popup is laid out anew
  engine::Ref<PrestigePopupDecorDots> decordDots;

  /// From the top.
  const std::vector<engine::Ref<PrestigeView>>& Views() const { return views_; }
  void Setup();
  void Rescroll(float seconds = 0);

 protected:
  void OnBeginShow(const engine::Value& data, bool animated) override;
  void OnShown() override;

 private:
  void AddRung(Corvane::Idle::World& world, int index, bool isHidden);
  void RefreshLayout();

  std::vector<engine::Ref<PrestigeView>> views_;
};
