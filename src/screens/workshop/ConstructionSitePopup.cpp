#include "screens/workshop/ConstructionSitePopup.h"

#include "engine/reflect/Describe.h"
#include "workshop/ConstructionSite.h"
#include "workshop/ConstructionSiteView.h"

DESCRIBE(ConstructionSitePopup) { type.Method<&ConstructionSitePopup::Complete>("Complete"); }

void ConstructionSitePopup::OnBeginShow(const engine::Value& data, bool /*animated*/) {
  Show(data.To<ConstructionSite>());
}
void ConstructionSitePopup::Show(ConstructionSite* site) {
  site_ = site;
  if (auto* view = Owner().GetInChildren<ConstructionSiteView>(true)) view->Setup(site);
}

void ConstructionSitePopup::Complete() {
  const auto site = site_;
  Dismiss(true);
  if (site) site->Complete();
}
