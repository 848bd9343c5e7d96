/*
 * Lets other code drive a figure's animator and tools without holding them: the accessors fetch
 * the parts through a shared cache helper, and the methods skip whatever is absent. State changes
 * remember the name last asked for, which AnimState compares with what the animator really plays.
 */
#include "motion/components/WorkerAvatar.h"

#include <algorithm>

#include "engine/animation/Animator.h"
#include "engine/reflect/Describe.h"
#include "engine/render/SkinnedMeshRenderer.h"
#include "engine/tween/Tween.h"
#include "motion/components/WorkerBodypart.h"

using ElbrinExtra::ObjectExtensions::AutoGetAndCache;

DESCRIBE(WorkerAvatar) { type.Field<&WorkerAvatar::animWalkSpeed>("animWalkSpeed"); }

engine::Animator* WorkerAvatar::Animator() const { return AutoGetAndCache(this, animator_, true); }
engine::SkinnedMeshRenderer* WorkerAvatar::SMR() const { return AutoGetAndCache(this, smr_, true); }
const std::vector<engine::Ref<WorkerBodypart>>& WorkerAvatar::Bodyparts() const {
  return AutoGetAndCache(this, bodyparts_, true);
}
const std::vector<engine::Ref<WorkerTool>>& WorkerAvatar::Tools() const {
  return AutoGetAndCache(this, tools_, true);
}

// ---- movement

void WorkerAvatar::AnimateToState(const std::string& stateName, float duration, int layer) {
  engine::Animator* animator = Animator();
  // Asking again for the state that comes next is ignored, so repeated calls don't restart the
  // fade.
  if (!animator || animator->NextState(layer).IsName(stateName)) return;
  lastAnimStateCalled_ = stateName;
  animator->CrossFadeInSeconds(stateName, duration, layer);
}

std::string WorkerAvatar::AnimState() const {
  const engine::Animator* animator = Animator();
  const bool isThere = animator && animator->CurrentState().IsName(lastAnimStateCalled_);
  // Only a state asked for through AnimateToState can be named here; when the animator is in
  // another one, the placeholder is returned.
  return isThere ? lastAnimStateCalled_ : "_unknown_";
}

void WorkerAvatar::AnimateLayerWeight(int layer, float weight, float duration) {
  const engine::Ref<engine::Animator> animator = Animator();
  if (!animator) return;
  // One id for each animator and layer: a new fade replaces the one on its layer and leaves the
  // others running.
  const engine::TweenId id(animator, "layerweight" + std::to_string(layer));
  engine::Tweens::Stop(id);
  if (duration <= 0) return animator->SetLayerWeight(layer, weight);
  engine::TweenNumber(animator->LayerWeight(layer), weight, duration,
                      [animator, layer](float value) {
                        if (animator) animator->SetLayerWeight(layer, value);
                      })
      .SetId(id)
      .Link(Owner());
}

void WorkerAvatar::SetAnimationWalkSpeed(float speed) {
  // Scales the walk to the ground speed: 3 with an animWalkSpeed of 2 gives 1.5.
  if (engine::Animator* animator = Animator()) animator->SetFloat("walkSpeedMult", speed / animWalkSpeed);
}

// ---- tools

void WorkerAvatar::ToggleAllTools(bool on) {
  for (const auto& tool : Tools()) {
    if (tool) tool->Owner().SetActive(on);
  }
}

void WorkerAvatar::ToggleTools(ToolType type, bool on) {
  for (const auto& tool : Tools()) {
    if (tool && tool->type == type) tool->Owner().SetActive(on);
  }
}

void WorkerAvatar::ShowTools(const std::vector<ToolType>& types, Hand onHands) {
  for (const auto& tool : Tools()) {
    if (!tool) continue;
    const bool isAsked = std::find(types.begin(), types.end(), tool->type) != types.end();
    // Tools that aren't asked for are switched off here, while ToggleTools leaves other types as
    // they are.
    tool->Owner().SetActive(isAsked && HandUtils::Contains(tool->hand, onHands));
  }
}
