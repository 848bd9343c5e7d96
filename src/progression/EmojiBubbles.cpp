#include "progression/EmojiBubbles.h"

#include <array>

#include "engine/reflect/Describe.h"
#include "engine/render/Sprite.h"
#include "engine/render/SpriteRenderer.h"
#include "utility/core/RandomPicks.h"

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

engine::Ref<engine::Sprite> PictureOf(Type type) {
  const EmojiConfig* config = EmojiConfig::Instance();
  return config ? config->GetRandomEmoji(type) : nullptr;
}

}  // namespace

void EmojiRandomizer::Randomize() {
  if (!emojiTypes.empty()) target.SetValue(PictureOf(ElbrinExtra::GetRandom(emojiTypes)));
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
  target->SetSprite(PictureOf(ElbrinExtra::GetRandom(kMoods)));
}
void MachineSupervisorEmoji::OnEnable() {
  if (randomizeOnEnable) ShowRandom();
}
