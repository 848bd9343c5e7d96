#include "screens/hud/UIController.h"

#include <algorithm>

#include "engine/canvas/CanvasGroup.h"
#include "engine/reflect/Describe.h"
#include "screens/common/CommonUI.h"

using Bonus = Corvane::Inventory::BonusType;

DESCRIBE(UIController) {
  type.Field<&UIController::normalUIs>("normalUIs");
  type.Field<&UIController::firstPersonUIs>("firstPersonUIs");
  type.Method<&UIController::ToggleFirstPerson>("ToggleFirstPerson");
  type.Method<&UIController::OnPurchased>("OnPurchased");
}

void UIController::ToggleFirstPerson(bool isFirstPerson) {
  isFirstPerson_ = isFirstPerson;
  for (const auto& group : normalUIs) ToggleCanvas(*group, !isFirstPerson);
  for (const auto& group : firstPersonUIs) ToggleCanvas(*group, isFirstPerson);
}

void UIController::ToggleCanvas(engine::CanvasGroup& group, bool on) {
  group.SetInteractable(on);
  group.SetBlocksHits(on);
  group.SetAlpha(on ? 1 : 0);
}

void UIController::OnEnable() {
  UniverseController::Happened().Set<&UIController::OnUniverse>(this);
  ToggleFirstPerson(isFirstPerson_);
}

void UIController::OnUniverse(UniverseController& universe, UniverseController::Moment moment) {
  if (moment == UniverseController::Moment::FirstPersonToggled) ToggleFirstPerson(universe.IsFirstPerson());
}

void UIController::OnPurchased(const Corvane::Inventory::Product* product) {
  CommonUI* rewards = CommonUI::Current();
  if (!product || !rewards) return;
  constexpr float kSpread = 250, kSecondsEach = 0.5f, kSecondsOfChest = 0.65f;
  const glm::vec3 place = Owner().Position();
  float delay = 0;
  const auto play = [&delay](engine::Sequence sequence) {
    sequence.SetDelay(delay);
    delay += kSecondsEach;
  };
  if (const int chests = product->AmountOf(Bonus::WorkshopChest); chests > 0) {
    rewards->SpawnFlyingChests(std::vector(static_cast<std::size_t>(chests), Chest::Types::Ws));
    delay = static_cast<float>(chests) * kSecondsOfChest;
  }
  if (const int gems = product->AmountOf(Bonus::Gem); gems > 0) {
    play(rewards->SpawnFlyingGem(gems, std::min(gems / 10, 20), place, kSpread, false, true));
  }
  if (const int points = product->AmountOf(Bonus::BizPoint); points > 0) {
    play(rewards->SpawnFlyingBizPoint(points, std::min(points / 10, 20), place, kSpread, false, true));
  }
  if (const int tickets = product->AmountOf(Bonus::Ticket); tickets > 0) {
    play(rewards->SpawnFlyingTicket(std::min(tickets / 3, 10), place));
  }
  if (const int nails = product->AmountOf(Bonus::Nail); nails > 0) {
    play(rewards->SpawnFlyingNails(std::min(nails, 10), place));
  }
  if (const int paint = product->AmountOf(Bonus::Paint); paint > 0) {
    play(rewards->SpawnFlyingPaint(std::min(paint, 10), place));
  }
  if (product->BonusByType(Bonus::TimeTravel)) {
    play(rewards->SpawnFlyingCash(30, 30, place, kSpread, false, true));
  }
}
