#include "screens/rewards/ChestInfo.h"

#include "engine/canvas/RectTransform.h"
#include "engine/input/Input.h"
#include "engine/reflect/Describe.h"
#include "screens/rewards/ChestView.h"
#include "ui/framework/T.h"
#include "ui/framework/popups/Popup.h"

DESCRIBE(ChestInfo) {
  type.Field<&ChestInfo::chestView>("chestView");
  type.Field<&ChestInfo::panel>("panel");
  type.Property<&ChestInfo::Chest>("Chest");
  type.Property<&ChestInfo::ChestIndex>("ChestIndex");
  type.Property<&ChestInfo::Title>("Title");
  type.Property<&ChestInfo::CardsText>("CardsText");
  type.Property<&ChestInfo::WhoseCards>("WhoseCards");
}
DESCRIBE(ChestInfoCaller) { type.Method<&ChestInfoCaller::Call>("Call"); }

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
      return "Shop/Free chest contains";
    case Chest::Types::Biz:
      return "Shop/Biz chest contains";
    case Chest::Types::Ws:
      return "Shop/Workshop chest contains";
    default:
      return "Shop/Premium chest contains";
  }
}
const char* CardsOf(Chest::Types type) {
  if (type == Chest::Types::Biz) return "Shop/Sales Managers cards";
  return type == Chest::Types::Ws ? "Shop/Workshop Managers cards" : "Shop/Production Managers cards";
}

}  // namespace

std::string ChestInfo::Title() const { return Chest() ? T::Say(TitleOf(Chest()->Type())) : ""; }
std::string ChestInfo::WhoseCards() const { return Chest() ? T::Say(CardsOf(Chest()->Type())) : ""; }

std::string ChestInfo::CardsText() const { return Chest() ? CommonChestView::CardCount(*Chest()) : ""; }

void ChestInfo::Show(::Chest* chest) {
  chest_ = chest;
  Owner().SetActive(true);
  TriggerChanged(1);
}

void ChestInfo::PlaceAt(glm::vec3 place, const engine::RectTransform& around) {
  constexpr float kRoom = 20;
  panel->Owner().SetPosition(place);
  const engine::SceneObject& frame = around.Owner();
  const engine::Rect inside = around.OwnRect();
  const float middle = frame.ToLocal(place).x, half = panel->Size().x / 2;
  const float right = middle + half - inside.xMax(), left = inside.x - (middle - half);
  const float move = right > 0 ? -(right + kRoom) : left > 0 ? left + kRoom : 0;
  panel->Owner().SetPosition(frame.ToWorld(frame.ToLocal(place) + glm::vec3(move, 0, 0)));
}

void ChestInfo::OnStart() {
  if (!chest_) Owner().SetActive(false);
}
void ChestInfo::OnFrame() {
  const engine::Finger* finger = engine::Input::Current().Find(0);
  if (finger && finger->phase == engine::FingerPhase::Down) Owner().SetActive(false);
}
void ChestInfo::OnDisable() {
  chest_ = nullptr;
  Owner().SetActive(false);  // or it comes back, empty, with the popup around it
}

void ChestInfoCaller::Call() {
  const auto* view = Owner().GetInParents<CommonChestView>();
  const auto* popup = Owner().GetInParents<Corvane::Popup>();
  ChestInfo* info = popup ? popup->Owner().GetInChildren<ChestInfo>(true) : nullptr;
  if (info && view && view->Data()) info->Show(view->Data());
}
