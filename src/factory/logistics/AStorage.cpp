#include "factory/logistics/AStorage.h"

#include "engine/reflect/Describe.h"
#include "factory/logistics/IMachine.h"
#include "factory/logistics/IPackage.h"
#include "factory/logistics/ITransporter.h"

DESCRIBE(AStorage) { type.Field<&AStorage::OnChangedEvent>("OnChangedEvent"); }

void AStorage::InvokeChanged() {
  ShadowDirty = true;
  OnChanged();
  OnChangedEvent();
}
void AStorage::InvokeChangedForce() {
  ShadowDirty = true;
  OnChangedForce();
}

void AStorage::Clear() {
  const std::vector<IPackage*> packages = Packages();
  DoClear();  // first, so that whoever hears of the rest finds no view that has ended
  for (IPackage* package : packages) package->DoDestroy();
  if (IStorageData* data = Data()) data->Clear();
  InvokeChanged();
}

bool AStorage::IsIndependent() const {
  return !Owner().GetInParents<IMachine>(true) && !Owner().GetInParents<ITransporter>(true);
}
