#include "screens/widgets/HighlightBlinker.h"

#include <cmath>
#include <numbers>

#include "engine/canvas/Image.h"
#include "engine/reflect/Describe.h"
#include "utility/runtime/DelayedActions.h"

DESCRIBE(HighlightBlinker) {
  type.Field<&HighlightBlinker::scale>("scale");
  type.Field<&HighlightBlinker::latency>("latency");
  type.Method<static_cast<void (HighlightBlinker::*)()>(&HighlightBlinker::Blink)>("Blink");
}

engine::Image* HighlightBlinker::Image() {
  if (!image_) image_ = Owner().Get<engine::Image>();
  return image_.Get();
}

void HighlightBlinker::Blink(float duration, int num) {
  if (!Image()) return;
  Image()->SetEnabled(true);
  const float way = static_cast<float>(num) * 2 * std::numbers::pi_v<float>;
  blink_ = Tavomir::Utilities::ProgressInTime(
      *this, duration, [this, way](float p) { Pulse(p * way + latency); }, [this] { Hide(); });
}

void HighlightBlinker::Pulse(float phase) {
  const float a = std::sin(phase);
  engine::Color color = Image()->GetColor();
  color.a = a * 0.5f + 0.5f;
  Image()->SetColor(color);
  Owner().SetLocalScale(glm::vec3(a * (scale - 1) + 1));
}

void HighlightBlinker::Hide() {
  if (Image()) Image()->SetEnabled(false);
}

void HighlightBlinker::OnDisable() {
  blink_.Stop();
  Hide();
}
