#pragma once
#include <glm/vec3.hpp>
#include <optional>
#include <string>

#include "engine/reflect/Type.h"
#include "utility/runtime/SingletonMono.h"

namespace engine {
class RectTransform;
}
class BigTextSetter;

/// The one speech bubble of the interface. Its own rectangle covers the screen, where the bubble stays
/// inside.
class SimpleTooltip : public ElbrinExtra::SingletonMono<SimpleTooltip> {
  DESCRIBED(SimpleTooltip, engine::Component)

 public:
  float screenPadding = 20, textPadding = 20;
  float pointerPadding = 20;                      // more of it for the pointer
  engine::Ref<engine::SceneObject> positionRoot;  // stands at the place that the text is about
  engine::Ref<engine::RectTransform> textContainer, pointer;
  engine::Ref<BigTextSetter> textSetter;

  /// None while it is hidden.
  const std::optional<std::string>& CurrentText() const { return currentText_; }
  /// Until the next touch ends, or so many seconds have passed. A finger on the interface hurries them.
  void Show(const std::string& text, glm::vec3 worldPosition, float duration = 7);
  void Hide(bool animated);

  void OnNewSingletonInstance() override { Hide(false); }
  /// What was said while nobody could see it is over.
  void OnEnable() override { Hide(false); }
  void OnFrame() override;

 private:
  engine::Routine HideLater(float seconds);
  engine::Routine Arm();
  void KeepInside(engine::RectTransform& part, float padding);

  std::optional<std::string> currentText_;
  bool showing_ = false;  // the next touch that ends hides it
};
