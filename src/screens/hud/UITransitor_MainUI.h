#pragma once
#include <vector>

#include "screens/hud/CommonUIValues.h"
#include "screens/hud/UITransition_FadeSlide.h"

/// Has parts of the interface step aside while a popup or a sheet shows.
class UITransitor_MainUI : public CommonUIValues {
  DESCRIBED(UITransitor_MainUI, CommonUIValues)

 public:
  std::vector<engine::Ref<UITransition_FadeSlide>> transitions;

  bool IsSheetOrPopupShowing() const { return RecentlyHasPopup() || InstantHasSheet(); }

 protected:
  void AfterValueChanged() override;
};
