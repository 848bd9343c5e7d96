#include "screens/workshop/CancelBuildNoticePopup.h"

#include "engine/reflect/Describe.h"

DESCRIBE(CancelBuildNoticePopup) {
  type.Method<&CancelBuildNoticePopup::OnYesPressed>("OnYesPressed");
  type.Method<&CancelBuildNoticePopup::OnNoPressed>("OnNoPressed");
}

void CancelBuildNoticePopup::OnBeginShow(const engine::Value& data, bool /*animated*/) {
  const auto* question = data.To<Question>();
  onInteraction_ = question ? question->onInteraction : nullptr;
  TriggerChangeAll();
}

void CancelBuildNoticePopup::Answer(bool isSure) {
  if (const auto answer = std::exchange(onInteraction_, nullptr)) answer(isSure);
  Dismiss(true);
}
