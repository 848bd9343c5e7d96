#include "screens/rewards/WonCardView.h"

#include "engine/reflect/Describe.h"
#include "engine/render/Sprite.h"
#include "screens/rewards/ChestOpener.h"
#include "ui/framework/T.h"

DESCRIBE(WonCardView) {
  type.Property<&WonCardView::EffectLine>("EffectLine");
  type.Property<&WonCardView::EffectIcon>("EffectIcon");
  type.Property<&WonCardView::IsNew>("IsNew");
}

std::string WonCardView::EffectLine() const {
  return Data() ? "+" + T::Say("Manager/X cards", ChestOpener::Instance()->CardsOf(Data())) : "";
}
bool WonCardView::IsNew() const {
  return Data() && !Data()->Unlocked() &&
         Data()->CurrentCardCount() <= ChestOpener::Instance()->CardsOf(Data());
}
