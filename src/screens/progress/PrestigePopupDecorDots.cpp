#include "screens/progress/PrestigePopupDecorDots.h"

#include <algorithm>
#include <cmath>
#include <glm/trigonometric.hpp>

#include "engine/base/Random.h"
#include "engine/canvas/RectTransform.h"
#include "engine/content/Instantiate.h"
#include "engine/reflect/Describe.h"
#include "screens/progress/PrestigePopup.h"
#include "screens/progress/PrestigeView.h"
#include "utility/presentation/AMonoTweenAnim.h"
#include "utility/runtime/Locator.h"

DESCRIBE(PrestigePopupDecorDots) {
  using Self = PrestigePopupDecorDots;
  type.Field<&Self::dotTemplate>("template");
  type.Field<&Self::dotsParent>("dotsParent");
  type.Field<&Self::dotWidth>("dotWidth");
  type.Field<&Self::spacing>("spacing");
  type.Field<&Self::stepAngle>("stepAngle");
  type.Field<&Self::unitDelay>("unitDelay");
  type.Field<&Self::delayRepeat>("delayRepeat");
  type.Field<&Self::dotsPerLineRange>("dotsPerLineRange");
  type.Field<&Self::xStartRange>("xStartRange");
  type.Field<&Self::xPosRange>("xPosRange");
}

glm::vec2 PrestigePopupDecorDots::Heights() const {
  const engine::Rect box = engine::RectTransform::Need(*dotsParent).OwnRect();
  const auto* popup = Owner().GetInParents<PrestigePopup>();
  if (!popup || popup->Views().empty()) return {box.y, box.yMax()};
  const auto height = [this](const PrestigeView& rung, float otherwise) {
    const auto* marker = ElbrinExtra::Locator::Locate(&rung.Owner(), "dots", true);
    return marker ? dotsParent->ToLocal(marker->Owner().Position()).y : otherwise;
  };
  const float a = height(*popup->Views().front(), box.yMax()), b = height(*popup->Views().back(), box.y);
  return {std::min(a, b), std::max(a, b)};
}

void PrestigePopupDecorDots::AddDot(glm::vec2 place, int i) {
  engine::SceneObject& dot = *engine::Instantiate(*dotTemplate, dotsParent.Get());
  dot.SetLocalPosition({place, 0});
  for (auto* animation : dot.GetAllInChildren<ElbrinExtra::MonoAnim::AMonoTweenAnim>(true)) {
    animation->TweenConfig().delay = std::fmod(unitDelay * static_cast<float>(i), delayRepeat);
  }
  dot.SetActive(false);
  dot.SetActive(true);
}

void PrestigePopupDecorDots::Generate() {
  if (dotTemplate->GetScene() == Owner().GetScene()) dotTemplate->SetActive(false);  // it is no dot itself
  for (engine::SceneObject* dot : std::vector(dotsParent->Children())) Destroy(dot);
  const engine::Rect box = engine::RectTransform::Need(*dotsParent).OwnRect();
  const auto across = [&box](float part) { return box.x + box.width * part; };
  const float step = dotWidth / 2 + spacing, angle = glm::radians(stepAngle);
  const glm::vec2 advance(std::cos(angle) * step, std::sin(angle) * step);
  if (!(advance.y > 0)) return;  // it would never arrive

  engine::Random& random = engine::Random::Shared();
  const glm::vec2 heights = Heights();
  const float start = random.Range(xStartRange.x, xStartRange.y),
              aim = random.Range(xStartRange.x, xStartRange.y);
  const auto runLength = [&] { return random.Range(dotsPerLineRange.x, dotsPerLineRange.y + 1); };
  float x = across(start), direction = start <= aim ? 1.0f : -1.0f;
  int run = 0, length = runLength();
  const float count = (heights.y - heights.x) / advance.y;
  for (int i = 0; static_cast<float>(i) < count; ++i) {
    AddDot({x, heights.x + static_cast<float>(i) * advance.y}, i);
    if (x <= across(xPosRange.x) || x >= across(xPosRange.y) || run >= length) {
      direction = -direction;
      run = 0;
      length = runLength();
    } else {
      ++run;
    }
    x += advance.x * direction;
  }
}
