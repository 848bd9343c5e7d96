#pragma once
#include <optional>
#include <vector>

#include "engine/reflect/WiredEvent.h"
#include "engine/scene/Component.h"
#include "utility/runtime/Bool3.h"

namespace ElbrinExtra {

/// Switches scene objects and components on and off.
class ObjectToggler : public engine::Component {
  DESCRIBED(ObjectToggler, engine::Component)

 public:
  bool initOnAwake = false, initOnEnable = false;
  Bool3 initValue;
  bool toggleOnEnable = false;
  std::vector<engine::Ref<engine::Object>> objects;

  void SetInit();
  void SetAll(bool b) { Switch(b); }
  void Toggle() { Switch(std::nullopt); }  // each becomes what it was not

  void OnWake() override;
  void OnEnable() override;

 private:
  void Switch(std::optional<bool> on);
};

/// Switches scene objects together.
class MultiTargetSetActive : public engine::Component {
  DESCRIBED(MultiTargetSetActive, engine::Component)

 public:
  engine::WiredEvent<bool> onSet;
  bool notBool = false;  // onSet gets the opposite
  std::vector<engine::Ref<engine::SceneObject>> targets;

  void SetActive(bool active);
};

/// Is there only for those who write the scene: its object hides at once.
class InactiveIngame : public engine::Component {
  DESCRIBED(InactiveIngame, engine::Component)

 public:
  void OnWake() override;
};

/// Switches something off and on again, so that it begins anew.
class ReEnabler : public engine::Component {
  DESCRIBED(ReEnabler, engine::Component)

 public:
  engine::Ref<engine::Component> targetMono;
  engine::Ref<engine::SceneObject> targetGameObject;  // its own object when there is none
  bool oncePerFrame = false;

  void ReEnable();
  void ReActive();
  bool ShouldRe() const;
  void PreRe();
  std::int64_t LastReFrame() const { return lastReFrame_; }

 private:
  std::int64_t lastReFrame_ = -1;
};

}  // namespace ElbrinExtra
