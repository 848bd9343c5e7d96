#include "screens/widgets/NotificationDrawer.h"

#include <cmath>

#include "engine/canvas/RectTransform.h"
#include "engine/canvas/Text.h"
#include "engine/object/Static.h"
#include "engine/reflect/Describe.h"
#include "engine/text/Format.h"
#include "engine/tween/Tween.h"
#include "utility/runtime/Device.h"
#include "utility/runtime/Logger.h"

using engine::RectTransform;

DESCRIBE(NotificationDrawer) {
  type.Field<&NotificationDrawer::text>("text");
  type.Field<&NotificationDrawer::animationDuration>("animationDuration");
  type.Field<&NotificationDrawer::displayDuration>("displayDuration");
  type.Method<&NotificationDrawer::Show>("Show");
  type.Method<&NotificationDrawer::RandomText>("RandomText");
}

namespace {
engine::Ref<NotificationDrawer>& Newest() { return engine::Static<engine::Ref<NotificationDrawer>>(); }
}  // namespace

NotificationDrawer* NotificationDrawer::Current() { return Newest().Get(); }

void NotificationDrawer::OnWake() {
  constexpr float kNotch = 85;
  Newest() = this;
  yShown_ = Corvane::Device::iPhoneX() ? kNotch : 0;
  yHidden_ = RectTransform::Need(Owner()).Size().y + 5;
}

void NotificationDrawer::Show(const std::string& message) {
  Logger::Log<NotificationDrawer>("Queue {0}", message);
  messages_.push_back(message);
  Begin();
}

/// While it is off, messages wait.
void NotificationDrawer::Begin() {
  if (!messages_.empty() && Owner().IsActive() && !display_.IsRunning()) display_ = StartRoutine(Display());
}

void NotificationDrawer::RandomText() { Show(engine::Format("Random Message {0}", randomTexts_++)); }

engine::Routine NotificationDrawer::Display() {
  text->Owner().SetLocalScale(glm::vec3(1));
  text->SetText(messages_.front());
  for (int i = 0; i < 3; ++i) co_await engine::NextFrame();  // until it has its size
  SlideTo(yShown_);
  co_await engine::RealSeconds(animationDuration);
  for (;;) {
    co_await engine::RealSeconds(displayDuration);
    messages_.pop_front();
    GrowTo(0);
    co_await engine::RealSeconds(kGrowing);
    if (messages_.empty()) break;
    text->SetText(messages_.front());
    GrowTo(1);
    co_await engine::RealSeconds(kGrowing);
  }
  SlideTo(yHidden_);
}

/// Evenly, and the whole way in the whole time.
void NotificationDrawer::SlideTo(float y) {
  RectTransform& rect = RectTransform::Need(Owner());
  const float from = rect.AnchoredPosition().y;
  const float part = std::abs(y - from) / std::abs(yShown_ - yHidden_);
  engine::Tweens::Stop(this);
  engine::TweenNumber(from, y, animationDuration * part,
                      [&rect](float now) {
                        rect.SetAnchoredPosition({rect.AnchoredPosition().x, now});
                      })
      .SetEase(engine::Ease::Linear)
      .SetPhase(engine::TweenPhase::Frame, true)
      .SetId(this)
      .Link(Owner());
}

void NotificationDrawer::GrowTo(float scale) {
  engine::TweenNumber(text->Owner().LocalScale().x, scale, kGrowing,
                      [this](float now) { text->Owner().SetLocalScale(glm::vec3(now)); })
      .SetPhase(engine::TweenPhase::Frame, true)
      .Link(text->Owner());
}
