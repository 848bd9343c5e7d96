#include "screens/supervisors/TypedSupervisorViews.h"

#include "engine/text/Format.h"
#include "ui/framework/T.h"

DESCRIBE(SupervisorView_Legend) {}
DESCRIBE(SupervisorView_Storage) {
  type.Property<&SupervisorView_Storage::HasAutoOrderAbility>("HasAutoOrderAbility");
  type.Property<&SupervisorView_Storage::CanAutoOrder>("CanAutoOrder");
  type.Property<&SupervisorView_Storage::CanToggleAuto>("CanToggleAuto");
  type.Property<&SupervisorView_Storage::AutoToggleState, &SupervisorView_Storage::SetAutoToggleState>(
      "AutoToggleState");
  type.Property<&SupervisorView_Storage::AutoOrderRequirementString>("AutoOrderRequirementString");
  type.Method<&SupervisorView_Storage::OnTogglePressed>("OnTogglePressed");
}
DESCRIBE(SupervisorView_Vehicle) {
  type.Property<&SupervisorView_Vehicle::CanAutoMove>("CanAutoMove");
  type.Property<&SupervisorView_Vehicle::AutoMoveRequirementString>("AutoMoveRequirementString");
  type.Property<&SupervisorView_Vehicle::WakingText>("WakingText");
}
DESCRIBE(SupervisorView_Construction) {
  using Self = SupervisorView_Construction;
  type.Property<&Self::ConSup>("ConSup");
  type.Property<&Self::ValueText_TimbrexCapacity>("ValueText_TimbrexCapacity");
  type.Property<&Self::NextLevelValueText_TimbrexCapacity>("NextLevelValueText_TimbrexCapacity");
  type.Property<&Self::ValueText_NailCapacity>("ValueText_NailCapacity");
  type.Property<&Self::NextLevelValueText_NailCapacity>("NextLevelValueText_NailCapacity");
  type.Property<&Self::ValueText_PaintCapacity>("ValueText_PaintCapacity");
  type.Property<&Self::NextLevelValueText_PaintrCapacity>("NextLevelValueText_PaintrCapacity");
  type.Property<&Self::UseOffset>("UseOffset");
}

namespace {

/// "Requires Lv. 5"; without a level when nobody of that kind is shown.
std::string RequiredLevel(std::optional<std::int32_t> level) {
  const std::string number = level ? engine::ToText(*level) : "";
  return T::Say("Order/Require Lv.{x}", number);
}

}  // namespace

std::string SupervisorView_Storage::AutoOrderRequirementString() const {
  return RequiredLevel(HasData() ? std::optional(TypedSupervisor()->AutoOrderRequireLevel()) : std::nullopt);
}
void SupervisorView_Storage::SetAutoToggleState(bool on) {
  if (on != AutoToggleState()) OnTogglePressed();
}
void SupervisorView_Storage::OnTogglePressed() {
  if (HasData()) TypedSupervisor()->ToggleAuto();
}

std::string SupervisorView_Vehicle::AutoMoveRequirementString() const {
  return RequiredLevel(HasData() ? std::optional(TypedSupervisor()->AutoMoveRequireLevel()) : std::nullopt);
}

std::string SupervisorView_Vehicle::WakingText() const {
  if (!HasData()) return {};
  if (CanAutoMove()) return T::Say("Manager/Drivers stay awake");
  return T::Say("Manager/Drivers stay awake from level X", TypedSupervisor()->AutoMoveRequireLevel());
}

std::optional<std::string> SupervisorView_Construction::Text(
    SecuredDouble (ConstructionSupervisor::*capacity)() const) const {
  if (!ConSup()) return {};
  const SecuredDouble value = (ConSup()->*capacity)();
  return ConSup()->ProcessValueText(false, value, value);
}
std::optional<std::string> SupervisorView_Construction::ValueText_TimbrexCapacity() const {
  return Text(&ConstructionSupervisor::TimbrexCapacityValue);
}
std::optional<std::string> SupervisorView_Construction::NextLevelValueText_TimbrexCapacity() const {
  return Text(&ConstructionSupervisor::TimbrexCapacityNextValue);
}
std::optional<std::string> SupervisorView_Construction::ValueText_NailCapacity() const {
  return Text(&ConstructionSupervisor::NailCapacityValue);
}
std::optional<std::string> SupervisorView_Construction::NextLevelValueText_NailCapacity() const {
  return Text(&ConstructionSupervisor::NailCapacityNextValue);
}
std::optional<std::string> SupervisorView_Construction::ValueText_PaintCapacity() const {
  return Text(&ConstructionSupervisor::PaintCapacityValue);
}
std::optional<std::string> SupervisorView_Construction::NextLevelValueText_PaintrCapacity() const {
  return Text(&ConstructionSupervisor::PaintCapacityNextValue);
}
bool SupervisorView_Construction::UseOffset() const {
  return ConSup() && (ConSup()->constructionEffect == ConstructionEffect::Resource ||
                      ConSup()->constructionEffect == ConstructionEffect::Value);
}
