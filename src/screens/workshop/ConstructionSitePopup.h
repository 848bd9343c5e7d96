#pragma once
#include "ui/framework/popups/Popup.h"

class ConstructionSite;

/// The workshop before it stands: its stages, what they take, and what the player can do about them.
class ConstructionSitePopup : public Corvane::Popup {
  DESCRIBED(ConstructionSitePopup, Corvane::Popup)

 public:
  ConstructionSite* Site() const { return site_.Get(); }
  /// Closes, and completes the present stage.
  void Complete();

 protected:
  void OnBeginShow(const engine::Value& data, bool animated) override;
  void OnDismissed() override { Show(nullptr); }

 private:
  void Show(ConstructionSite* site);

  engine::Ref<ConstructionSite> site_;
};
