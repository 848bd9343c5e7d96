#include "screens/common/PowerUpView.h"

#include "app/world/LifecycleHelper.h"

namespace Corvane::Idle {

DESCRIBE(PowerUpView) {
  type.Field<&PowerUpView::type>("type");
  type.Field<&PowerUpView::OnRVCompleted>("OnRVCompleted");
  type.Field<&PowerUpView::NoThanksEvent>("NoThanksEvent");
  type.Method<&PowerUpView::ShowAd>("ShowAd");
  type.Method<&PowerUpView::Deny>("Deny");
}
DESCRIBE(PowerUpGoldView) {
  type.Field<&PowerUpGoldView::type>("type");
  type.Method<&PowerUpGoldView::ShowAd>("ShowAd");
}

void PowerUpView::Listen(Idle::PowerUp& to, bool listen) {
  PowerUpViewBase::Listen(to, listen);
  to.OnNoThanks.Remove<&PowerUpView::OnNoThanks>(this);
  if (listen) to.OnNoThanks.Add<&PowerUpView::OnNoThanks>(this);
}

void PowerUpView::ShowAd() {
  ExtendByVideo(type, {PowerUp(), [self = engine::Ref(this)] {
                         if (self) self->OnRVCompleted();
                         LifecycleHelper::RequestSave(SaveRequestSource::ReceivePowerup);
                       }});
}

void PowerUpView::Deny() {
  if (PowerUp()) PowerUp()->OnNoThanks();
}

}  // namespace Corvane::Idle
