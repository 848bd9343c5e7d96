#include "factory/machines/MachineGround.h"

#include "app/world/World.h"
#include "engine/reflect/Describe.h"
#include "engine/render/Renderer.h"
#include "factory/machines/Machine.h"
#include "factory/machines/MachineData.h"
#include "factory/machines/MachineSheetData.h"
#include "factory/machines/MachineUnlocker.h"

using Corvane::MachineSheetData;

DESCRIBE(MachineGround) {
  type.Field<&MachineGround::machineGroundSelector>("machineGroundSelector");
  type.Field<&MachineGround::targets>("targets");
  type.Field<&MachineGround::bindingFilters>("bindingFilters");
  type.Property<&MachineGround::ShouldShowBubble>("ShouldShowBubble");
  type.Property<&MachineGround::Price>("Price");
  type.Method<&MachineGround::ProcessTapped>("ProcessTapped");
}

Machine* MachineGround::Machine() const {
  return ElbrinExtra::ObjectExtensions::AutoGetParentAndCache(this, machine_, true);
}
Corvane::ISheetDataProvider* MachineGround::Provider() const { return Machine(); }

MachineSheetData* MachineGround::SheetData() const {
  if (!sheetData_ && Machine() && Machine()->MachineData()) {
    sheetData_ = std::dynamic_pointer_cast<MachineSheetData>(Machine()->SheetData());
  }
  return sheetData_.get();
}

bool MachineGround::ShouldShowBubble() const {
  const MachineSheetData* sheet = SheetData();
  return sheet && !sheet->MachineData()->isUnlocked() && sheet->MachineUnlocker()->CanSpend();
}

SecuredDouble MachineGround::Price() const {
  const MachineSheetData* sheet = SheetData();
  return sheet ? sheet->MachineUnlocker()->Cost() : SecuredDouble(0);
}

void MachineGround::UpdateGroundMaterial() {
  auto* material = AssetSelector::UseValue<engine::Material>(machineGroundSelector, nullptr);
  if (!material) return;
  for (const auto& target : targets) {
    if (target && target->SharedMaterial() != material) target->SetSharedMaterial(material);
  }
}

void MachineGround::OnEnable() {
  SheetTriggerBox::OnEnable();
  world_ = WorldData();
  if (world_) world_->OnChanged.Set<&MachineGround::OnWorldChanged>(this);
  data_ = Machine() ? Machine()->MachineData() : nullptr;
  if (data_) data_->OnUnlockChanged.Set<&MachineGround::OnUnlockChanged>(this);
  UpdateGroundMaterial();
}

void MachineGround::OnDisable() {
  SheetTriggerBox::OnDisable();
  if (world_) world_->OnChanged.Remove<&MachineGround::OnWorldChanged>(this);
  if (data_) data_->OnUnlockChanged.Remove<&MachineGround::OnUnlockChanged>(this);
}

void MachineGround::OnWorldChanged(Corvane::Idle::World& /*world*/, std::int32_t /*what*/) {
  TriggerChanged(1);
  UpdateGroundMaterial();
}
