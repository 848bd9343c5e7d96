#include "screens/supervisors/ShopChests.h"

#include <string>

#include "engine/canvas/ScrollRect.h"
#include "screens/supervisors/ScrollToTop.h"
#include "ui/framework/popups/PopupController.h"
#include "utility/presentation/MonoAnimRunner.h"
#include "utility/runtime/DelayedActions.h"
#include "utility/runtime/Locator.h"

using namespace ElbrinExtra;

void ShopChests::Show(std::string_view notice) {
  auto* popups = Corvane::PopupController::Instance();
  Corvane::Popup* shop = popups ? popups->ShowNamed("ShopPopup") : nullptr;
  if (!shop || popups->Container()->Current() != shop) return;
  auto* scroll = shop->Owner().GetInChildren<engine::ScrollRect>(true);
  const Locator* chests = scroll ? Locator::Locate(&scroll->Owner(), "ShopChests", true) : nullptr;
  if (!chests) return;
  Extensions::Delay(*shop, 0.1f, [scroll, chests, notice = std::string(notice)] {
    ScrollToTop(*scroll, engine::RectTransform::Need(chests->Owner()), 0.3f, [scroll, notice] {
      MonoAnim::MonoAnimRunner::Iterate(scroll->Owner(), notice, true, [](auto& one) { one.Run(); });
    });
  });
}
