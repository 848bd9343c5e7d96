#pragma once
#include <vector>

#include "screens/hud/CommonUIValues.h"
#include "screens/hud/UITransition_FadeSlide.h"

/// Has parts of the interface step aside while a popup or a sheet shows.
class UITransitor_MainUI final : public CommonUIValues {
  DESCRIBED(UITransitor_MainUI, CommonUIValues)

 public:
  std::vector<engine::Ref<UITransition_FadeSlide>> transitions;
  engine::Ref<UITransition_FadeSlide> besideWidePopups;  // goes only for these, which would cut it

  bool IsSheetOrPopupShowing() const { return RecentlyHasPopup() || InstantHasSheet(); }

  void OnFrame() override;

 protected:
  void AfterValueChanged() override;

 private:
  bool isWide_ = false;
};
