#include "factory/logistics/AStorageData.h"

#include "engine/reflect/Describe.h"
#include "model/idle/FactoryParameters.h"

DESCRIBE(AStorageData) {
  type.Field<&AStorageData::capacity>("capacity");
  type.Field<&AStorageData::parameters>("parameters");
}

void AStorageData::Push(std::shared_ptr<IPackageData> package) {
  DoPush(std::move(package));
  AfterChange();
}

std::shared_ptr<IPackageData> AStorageData::Pop() {
  if (Number() == 0) return nullptr;
  auto package = DoPop();
  AfterChange();
  return package;
}

void AStorageData::Clear() {
  if (Number() == 0) return;
  DoClear();
  OnChanged();
  UpdateParameters();
}

void AStorageData::AfterChange() {
  if (IsBatching) return;
  UpdateParameters();
  OnChanged();
  TriggerValues();
}

void AStorageData::TriggerValues() {
  if (!ValueChanged.HasListeners()) return;
  for (int category = 0; category < 3; ++category) ValueChanged(category, GetCategoryValue(category));
}

void AStorageData::ManualInvokeAllChanged() {
  TriggerValues();
  OnChanged();
  OnManualChanged();
}

void AStorageData::UpdateParameters() {
  if (!parameters || !parameters->Count()) return;
  parameters->Count()->SetValue(static_cast<double>(Number()));
  parameters->AverageLogValue()->SetValue(AverageBaseValue());
}

void AStorageData::SetDynamicCapacity(float capacity) {
  dynamicCapacity_ = capacity >= 0 ? std::optional(capacity) : std::nullopt;
  OnChanged();
}
void AStorageData::ClearDynamicCapacity() { SetDynamicCapacity(-1); }

void AStorageData::Setup() {
  ClearDynamicCapacity();
  if (parameters) parameters->Setup();
  UpdateParameters();
}
void AStorageData::TearDown() {
  ClearDynamicCapacity();
  if (parameters) parameters->TearDown();
}

void AStorageData::LoadPersistentData(Corvane::PersistentData& data) {
  DoLoadPackages(data);
  UpdateParameters();
}

double AStorageData::GetCategoryValue(int category) const {
  return category == 1 ? static_cast<double>(Number()) : category == 0 || category == 2 ? Count() : 0;
}
