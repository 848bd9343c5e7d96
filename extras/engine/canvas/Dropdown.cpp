#include "engine/canvas/Dropdown.h"

#include <algorithm>

#include "engine/canvas/Canvas.h"
#include "engine/canvas/Text.h"
#include "engine/content/Instantiate.h"
#include "engine/input/Input.h"
#include "engine/reflect/Describe.h"

namespace engine {

DESCRIBE(Dropdown) {
  type.Field<&Dropdown::caption>("caption");
  type.Field<&Dropdown::list>("list");
  type.Field<&Dropdown::item>("item");
  type.Field<&Dropdown::onValueChanged>("onValueChanged");
  type.Property<&Dropdown::Options, &Dropdown::SetOptions>("options").Stored();
  type.Property<&Dropdown::Value, &Dropdown::SetValue>("value").Stored();
}
DESCRIBE(DropdownItem) {
  type.Field<&DropdownItem::dropdown>("dropdown");
  type.Field<&DropdownItem::number>("number");
}

void Dropdown::SetOptions(const std::vector<std::string>& options) {
  options_ = options;
  Close();
  if (IsActiveAndEnabled()) value_ = Possible(value_);
  Show();
}

void Dropdown::SetValue(std::int32_t value) {
  if (!IsActiveAndEnabled()) {  // its options may come later
    value_ = value;
    return;
  }
  value = Possible(value);
  if (value == value_) return;
  value_ = value;
  Show();
  onValueChanged(value);
}

std::int32_t Dropdown::Possible(std::int32_t value) const {
  return std::clamp(value, 0, std::max(static_cast<std::int32_t>(options_.size()) - 1, 0));
}

void Dropdown::Show() {
  const auto index = static_cast<std::size_t>(value_);
  if (caption) caption->SetText(value_ >= 0 && index < options_.size() ? options_[index] : std::string());
}

void Dropdown::Open() {
  if (isOpen_ || !list || !item || !IsInteractable()) return;
  isOpen_ = true;
  item->SetActive(false);
  for (std::size_t i = 0; i < options_.size(); ++i) {
    SceneObject* one = Instantiate(*item, item->Parent());
    items_.emplace_back(one);
    if (Text* text = one->GetInChildren<Text>(true)) text->SetText(options_[i]);
    one->Add<DropdownItem>([this, i](DropdownItem& line) {
      line.dropdown = this;
      line.number = static_cast<std::int32_t>(i);
    });
    one->SetActive(true);
  }
  list->SetActive(true);
}

void Dropdown::Close() {
  if (!isOpen_) return;
  isOpen_ = false;
  if (list) list->SetActive(false);
  for (const Ref<SceneObject>& one : std::exchange(items_, {})) Destroy(one.Get());
}

void Dropdown::OnPointerClick(const PointerEvent& /*event*/) { isOpen_ ? Close() : Open(); }

void Dropdown::OnEnable() {
  Selectable::OnEnable();
  if (list) list->SetActive(false);
  value_ = Possible(value_);
  Show();
}

void Dropdown::OnDisable() {
  Selectable::OnDisable();
  Close();
}

void Dropdown::OnFrame() {
  if (!isOpen_) return;
  for (const Finger& finger : Input::Current().Fingers()) {
    if (finger.phase != FingerPhase::Down) continue;
    Graphic* hit = Canvas::HitAt(finger.position);
    if (!hit || !(hit->Owner().IsChildOf(Owner()) || hit->Owner().IsChildOf(*list))) Close();
  }
}

void DropdownItem::OnPointerClick(const PointerEvent& /*event*/) {
  Dropdown* owner = dropdown.Get();
  if (!owner) return;
  owner->SetValue(number);
  owner->Close();
}

}  // namespace engine
