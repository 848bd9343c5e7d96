#pragma once
#include <glm/vec3.hpp>
#include <optional>

#include "engine/canvas/Selectable.h"
#include "engine/reflect/WiredEvent.h"

namespace ElbrinExtra {

/// A button that grows while it is held, and once after each click.
class ScaleButton : public engine::Selectable, public engine::IPointerClickHandler {
  DESCRIBED(ScaleButton, engine::Selectable)

 public:
  float scale = 1.15f;
  float time = 0.1f;  // to grow, and to shrink back
  engine::WiredEvent<> onClick;

  /// At rest; without one it keeps its size.
  std::optional<glm::vec3> Scale0() const { return scale0_; }
  void SetScale0(std::optional<glm::vec3> scale) { scale0_ = scale; }
  /// How far it has grown, from 0 to 1.
  float ScaleRate() const { return scaleRate_; }
  void SetScaleRate(float rate);
  bool IsHolding() const { return isHolding_; }
  bool IsAnimateHolding() const { return isAnimateHolding_; }  // after a click, until it has grown
  /// It looks the same in all its states.
  void ResetColors();

  void OnPointerDown(const engine::PointerEvent& event) override;
  void OnPointerUp(const engine::PointerEvent& event) override;
  void OnPointerClick(const engine::PointerEvent& event) override;
  void OnWake() override;
  void OnDisable() override;
  void OnFrame() override;

 private:
  std::optional<glm::vec3> scale0_;
  float scaleRate_ = 0;
  bool isHolding_ = false, isAnimateHolding_ = false;
};

}  // namespace ElbrinExtra
