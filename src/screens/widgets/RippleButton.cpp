#include "screens/widgets/RippleButton.h"

#include "app/view/SoundManager.h"
#include "engine/reflect/Describe.h"

DESCRIBE(RippleButton) {
  type.Field<&RippleButton::playButtonSound>("playButtonSound");
  type.Field<&RippleButton::onClick>("onClick");
  type.Field<&RippleButton::onPointerHold>("onPointerHold");
}

void RippleButton::OnClicked() {
  onClick();
  SoundManager* sounds = SoundManager::Instance();
  if (playButtonSound && sounds) sounds->PlayButtonSound();
}
