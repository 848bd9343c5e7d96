#include "screens/rewards/CardFan.h"

#include <algorithm>

#include "engine/base/Numbers.h"
#include "engine/canvas/RectTransform.h"
#include "engine/reflect/Describe.h"
#include "engine/scene/SceneObject.h"
#include "engine/time/FrameTime.h"
#include "engine/tween/Ease.h"

DESCRIBE(CardFan) {}

void CardFan::OnFrame() {
  constexpr float kApart = 322, kHigher = 18, kTurn = 5, kLarger = 1.16f, kDelay = 0.12f, kRise = 0.3f;
  seconds_ += engine::Time().delta;
  std::vector<engine::SceneObject*> cards = Owner().Children();
  std::erase_if(cards, [](const engine::SceneObject* card) { return !card->ActiveSelf(); });
  const float middle = (static_cast<float>(cards.size()) - 1) / 2;
  for (std::size_t i = 0; i < cards.size(); ++i) {
    const float place = static_cast<float>(i) - middle;
    const float come = engine::Clamp01((seconds_ - kDelay * static_cast<float>(i)) / kRise);
    const float size = cards.size() > 2 && place != 0 ? 1 : kLarger;
    auto* rect = engine::RectTransform::Of(*cards[i]);
    rect->SetAnchoredPosition({kApart * size * place, place == 0 ? kHigher : -kHigher});
    cards[i]->SetLocalEuler({0, 0, -kTurn * place});
    cards[i]->SetLocalScale(glm::vec3(size * engine::EaseAt(engine::Ease::OutBack, come)));
  }
}
