#pragma once
#include "engine/reflect/Type.h"
#include "engine/scene/Component.h"

namespace engine {

/// Treats its object and all below it as one.
class CanvasGroup final : public Component {
  DESCRIBED(CanvasGroup, engine::Component)
 public:
  float Alpha() const { return alpha_; }
  void SetAlpha(float alpha);
  bool Interactable() const { return interactable_; }
  void SetInteractable(bool interactable);
  /// Whether touches are caught here at all.
  bool BlocksHits() const { return blocksHits_; }
  void SetBlocksHits(bool blocks);
  /// Whether the groups above do not count for it.
  bool IgnoresParents() const { return ignoresParents_; }
  void SetIgnoresParents(bool ignores);

  /// Whether all groups around an object let it react.
  static bool AllowsInteraction(const SceneObject& object);

  void OnEnable() override;
  void OnDisable() override;

 private:
  float alpha_ = 1;
  bool interactable_ = true, blocksHits_ = true, ignoresParents_ = false;
};

}  // namespace engine
