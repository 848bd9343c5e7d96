#include "ui/holderpopups/APopup.h"

#include "engine/reflect/Describe.h"
#include "ui/holderpopups/PopupController.h"
#include "utility/runtime/ObjectExtensions.h"

namespace ElbrinExtra::UI {

DESCRIBE(APopup) { type.Field<&APopup::baseConfig>("baseConfig"); }
DESCRIBE(APopup::ConfigBase) { type.Field<&APopup::ConfigBase::isFullscreen>("isFullscreen"); }

APopupController* APopup::Controller() const {
  return ObjectExtensions::AutoGetParentAndCache(this, controller_, true);
}
PopupHolder* APopup::Holder() const { return ObjectExtensions::AutoGetParentAndCache(this, holder_, true); }
void APopup::SetHolder(PopupHolder* holder) { holder_ = holder; }

void APopup::RequestClose(const PopupCloseParams& closeParams) {
  if (APopupController* controller = Controller()) controller->Close(this, closeParams);
}

}  // namespace ElbrinExtra::UI
