#include "motion/components/WorkerAvatarWrapper.h"

#include "engine/content/Instantiate.h"
#include "engine/reflect/Describe.h"

using namespace ElbrinExtra::ObjectExtensions;

DESCRIBE(WorkerAvatarWrapper) {}

WorkerAvatar* WorkerAvatarWrapper::Avatar() const { return AutoGetAndCache(this, avatar_, true); }

void WorkerAvatarWrapper::SwapAvatar(const WorkerAvatar& original) {
  std::string state;
  if (WorkerAvatar* old = Avatar()) {
    state = old->LastAnimStateCalled();
    engine::Destroy(&old->Owner());
  }
  WorkerAvatar* avatar = engine::Instantiate(original, &Owner());
  avatar_ = avatar;
  ResetToIdentity(avatar->Owner(), /*withScale=*/false);
  if (!state.empty()) avatar->AnimateToState(state);
}

std::string WorkerAvatarWrapper::LastAnimStateCalled() const {
  return Avatar() ? Avatar()->LastAnimStateCalled() : "";
}
std::string WorkerAvatarWrapper::AnimState() const { return Avatar() ? Avatar()->AnimState() : ""; }
engine::Animator* WorkerAvatarWrapper::Animator() const { return Avatar() ? Avatar()->Animator() : nullptr; }

void WorkerAvatarWrapper::AnimateToState(const std::string& stateName, float duration, int layer) {
  if (WorkerAvatar* avatar = Avatar()) avatar->AnimateToState(stateName, duration, layer);
}
void WorkerAvatarWrapper::AnimateLayerWeight(int layer, float weight, float duration) {
  if (WorkerAvatar* avatar = Avatar()) avatar->AnimateLayerWeight(layer, weight, duration);
}
void WorkerAvatarWrapper::SetAnimationWalkSpeed(float speed) {
  if (WorkerAvatar* avatar = Avatar()) avatar->SetAnimationWalkSpeed(speed);
}
void WorkerAvatarWrapper::ToggleAllTools(bool on) {
  if (WorkerAvatar* avatar = Avatar()) avatar->ToggleAllTools(on);
}
void WorkerAvatarWrapper::ToggleTools(ToolType type, bool on) {
  if (WorkerAvatar* avatar = Avatar()) avatar->ToggleTools(type, on);
}
void WorkerAvatarWrapper::ShowTools(ToolType type, Hand onHands) {
  if (WorkerAvatar* avatar = Avatar()) avatar->ShowTools(type, onHands);
}
