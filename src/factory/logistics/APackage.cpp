#include "factory/logistics/APackage.h"

#include "engine/reflect/Describe.h"
#include "factory/logistics/PackageData.h"
#include "factory/logistics/StoragePushLocation.h"
#include "utility/presentation/Pooling.h"

using namespace ElbrinExtra::Pooling;

DESCRIBE(APackage) {
  type.Field<&APackage::size>("size");
  type.Field<&APackage::volumeCost>("volumeCost");
  type.Field<&APackage::niceSortingPriority>("niceSortingPriority");
}
DESCRIBE(AProgressPackage) {}
DESCRIBE(Log) {}
DESCRIBE(HalfCutLog) {}
DESCRIBE(SquareLog) {}
DESCRIBE(Board) {}
DESCRIBE(SandedBoard) {}

void APackage::Setup(std::shared_ptr<IPackageData> record) {
  data_ = std::move(record);
  if (data_) data_->SetVolumeCost(VolumeCost());
}

void APackage::DoDestroy() {
  StopFlight(*this);
  const auto record = std::exchange(data_, nullptr);
  if (!Pooling::Despawn(this)) Destroy(&Owner());
  if (record) record->DisposeData();
}

float AProgressPackage::Progress() const { return progress_ ? progress_->Progress() : 0; }
void AProgressPackage::SetProgress(float progress) {
  if (progress_) progress_->SetProgress(progress);
}

void AProgressPackage::Setup(std::shared_ptr<IPackageData> record) {
  APackage::Setup(record);
  if (progress_) progress_->OnProgressChanged.Remove<&AProgressPackage::OnProgressChanged>(this);
  progress_ = std::dynamic_pointer_cast<ProgressPackageData>(record);
  if (progress_) progress_->OnProgressChanged.Set<&AProgressPackage::OnProgressChanged>(this);
  ResetVisual();
}
