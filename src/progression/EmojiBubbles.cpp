#include "progression/EmojiBubbles.h"

#include <array>

#include "engine/reflect/Describe.h"
#include "engine/render/Sprite.h"
#include "engine/render/SpriteRenderer.h"
#include "engine/routine/Scheduler.h"

using Type = EmojiConfig::Type;

DESCRIBE(EmojiRandomizer) {
  type.Field<&EmojiRandomizer::rndOnAwake>("rndOnAwake");
  type.Field<&EmojiRandomizer::rndOnEnable>("rndOnEnable");
  type.Field<&EmojiRandomizer::target>("target");
  type.Field<&EmojiRandomizer::emojiTypes>("emojiTypes");
  type.Method<&EmojiRandomizer::Randomize>("Randomize");
}
DESCRIBE(EmojiTimer) {
  type.Field<&EmojiTimer::activator>("activator");
  type.Field<&EmojiTimer::intervalRange>("intervalRange");
  type.Field<&EmojiTimer::showRange>("showRange");
}
DESCRIBE(MachineSupervisorEmoji) {
  type.Field<&MachineSupervisorEmoji::target>("target");
  type.Field<&MachineSupervisorEmoji::randomizeOnEnable>("randomizeOnEnable");
  type.Method<&MachineSupervisorEmoji::ShowRandom>("ShowRandom");
}

namespace {

template <class List> Type AnyOf(const List& types) {
  return types[static_cast<std::size_t>(
      engine::Random::Shared().Range(0, static_cast<std::int32_t>(types.size())))];
}

engine::Ref<engine::Sprite> PictureOf(Type type) {
  const EmojiConfig* config = EmojiConfig::Instance();
  return config ? config->GetRandomEmoji(type) : nullptr;
}

}  // namespace

void EmojiRandomizer::Randomize() {
  if (!emojiTypes.empty()) target.SetValue(PictureOf(AnyOf(emojiTypes)));
}
void EmojiRandomizer::OnWake() {
  if (rndOnAwake) Randomize();
}
void EmojiRandomizer::OnEnable() {
  if (rndOnEnable) Randomize();
}

void EmojiTimer::OnEnable() { StartRoutine(ShowNowAndThen()); }

engine::Routine EmojiTimer::ShowNowAndThen() {
  for (;;) {
    activator->SetActive(false);
    co_await engine::Seconds(intervalRange.Rnd());
    activator->SetActive(true);
    co_await engine::Seconds(showRange.Rnd());
  }
}

void MachineSupervisorEmoji::ShowRandom() {
  static constexpr std::array kMoods{Type::Idea, Type::Happy, Type::Thinking};
  target->SetSprite(PictureOf(AnyOf(kMoods)));
}
void MachineSupervisorEmoji::OnEnable() {
  if (randomizeOnEnable) ShowRandom();
}
