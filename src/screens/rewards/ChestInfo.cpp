#include "screens/rewards/ChestInfo.h"

#include <algorithm>

#include "engine/input/Input.h"
#include "engine/reflect/Describe.h"
#include "engine/text/Format.h"
#include "screens/rewards/ChestView.h"
#include "ui/framework/Keys.h"
#include "ui/framework/T.h"

using Corvane::Keys;

DESCRIBE(ChestInfo) {
  type.Field<&ChestInfo::chestView>("chestView");
  type.Property<&ChestInfo::Chest>("Chest");
  type.Property<&ChestInfo::ChestIndex>("ChestIndex");
  type.Property<&ChestInfo::Title>("Title");
  type.Property<&ChestInfo::CardsText>("CardsText");
  type.Property<&ChestInfo::WhoseCards>("WhoseCards");
}
DESCRIBE(ChestInfoCaller) {
  type.Field<&ChestInfoCaller::info>("info");
  type.Method<&ChestInfoCaller::Call>("Call");
}

Chest* ChestInfo::Chest() const {
  if (chest_) return chest_.Get();
  const auto* view = chestView ? chestView->Get<CommonChestView>() : nullptr;
  return view ? view->Data() : nullptr;
}
std::int32_t ChestInfo::ChestIndex() const {
  return Chest() ? static_cast<std::int32_t>(Chest()->Type()) : 0;
}

namespace {

const char* TitleOf(Chest::Types type) {
  switch (type) {
    case Chest::Types::Free:
    case Chest::Types::MissionFree:
      return Keys::Shop_Free_chest_contains;
    case Chest::Types::Biz:
      return Keys::Shop_Biz_chest_contains;
    case Chest::Types::Ws:
      return Keys::Shop_Workshop_chest_contains;
    default:
      return Keys::Shop_Premium_chest_contains;
  }
}
const char* CardsOf(Chest::Types type) {
  if (type == Chest::Types::Biz) return Keys::Shop_Sales_Managers_cards;
  return type == Chest::Types::Ws ? Keys::Shop_Workshop_Managers_cards : Keys::Shop_Production_Managers_cards;
}

}  // namespace

std::string ChestInfo::Title() const { return Chest() ? T::_(TitleOf(Chest()->Type())).value_or("") : ""; }
std::string ChestInfo::WhoseCards() const {
  return Chest() ? T::_(CardsOf(Chest()->Type())).value_or("") : "";
}

std::string ChestInfo::CardsText() const {
  const ::Chest* chest = Chest();
  if (!chest || chest->CardValues().empty()) return {};
  const auto [least, most] = std::minmax_element(chest->CardValues().begin(), chest->CardValues().end());
  const std::int32_t from = std::max(chest->MinCards() * *least, chest->MinCardValueSum());
  const std::int32_t to = std::min(chest->MaxCards() * *most, chest->MaxCardValueSum());
  return from < to ? engine::Format("{0} - {1}", from, to) : engine::Format("{0}", to);
}

void ChestInfo::Show(::Chest* chest) {
  chest_ = chest;
  Owner().SetActive(true);
  TriggerChanged(1);
}

void ChestInfo::OnStart() {
  if (!chest_) Owner().SetActive(false);
}
void ChestInfo::OnFrame() {
  const engine::Finger* finger = engine::Input::Current().Find(0);
  if (finger && finger->phase == engine::FingerPhase::Down) Owner().SetActive(false);
}
void ChestInfo::OnDisable() { chest_ = nullptr; }

void ChestInfoCaller::Call() {
  const auto* view = Owner().GetInParents<CommonChestView>();
  if (view && view->Data()) info->Show(view->Data());
}
