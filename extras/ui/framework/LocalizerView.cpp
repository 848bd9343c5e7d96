#include "ui/framework/LocalizerView.h"

#include "engine/reflect/Describe.h"
#include "ui/framework/Localizer.h"

namespace Corvane {

DESCRIBE(LocalizerView) {
  type.Property<&LocalizerView::Data>("Data");
  type.Method<&LocalizerView::TriggerChangedAll>("TriggerChangedAll");
}

Localizer* LocalizerView::Data() const { return Localizer::Instance(); }

void LocalizerView::OnEnable() {
  if (Localizer* localizer = Data()) localizer->Changed.Set<&LocalizerView::OnLanguageChanged>(this);
}
void LocalizerView::OnDisable() {
  if (Localizer* localizer = Data()) localizer->Changed.Remove<&LocalizerView::OnLanguageChanged>(this);
}

}  // namespace Corvane
