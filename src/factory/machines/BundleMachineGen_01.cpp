#include "factory/machines/BundleMachineGen_01.h"

#include "app/world/PowerUp.h"
#include "app/world/PowerUpManager.h"
#include "app/world/Universe.h"
#include "app/world/World.h"
#include "engine/reflect/Describe.h"
#include "factory/logistics/BundlePackage.h"
#include "factory/logistics/BundlePackageData.h"
#include "factory/logistics/PackageFactory.h"
#include "factory/machines/MachineProcessor.h"

using Corvane::Idle::Universe;

DESCRIBE(BundleMachineGen_01) {
  type.Field<&BundleMachineGen_01::timeToStartBundling>("timeToStartBundling");
}

namespace {

bool IsFlashSale() {
  const auto* world = Universe::CurrentWorld();
  const auto* powerUps = world ? world->PowerUpManager() : nullptr;
  return powerUps && powerUps->powerUpFlashSales && powerUps->powerUpFlashSales->Activated();
}

}  // namespace

bool BundleMachineGen_01::CanCountdown() const { return !Machine()->Packages().empty(); }

void BundleMachineGen_01::OnPackageInput(IPackage& package, std::int32_t /*requestId*/) {
  package.Transform().SetParent(&Owner());
  ElbrinExtra::ObjectExtensions::ResetToIdentity(package.Transform(), true);
  countdown_ = timeToStartBundling;
}

void BundleMachineGen_01::OnUpdate(float deltaTime) {
  if (machineIO_->ShouldRequestInput()) RequestSrcStorage(0);
  if (bundling_ && bundling_->timeLeft >= 0) {
    bundling_->timeLeft -= deltaTime * (IsFlashSale() ? kSaleSpeed : 1);
    if (bundling_->timeLeft <= 0) DoBundle();
  }
  if (!bundling_ && CanCountdown()) {
    countdown_ -= deltaTime;
    if (countdown_ <= 0) bundling_ = BundlingInfo{TotalDuration(), {}, {}};
  }
}

void BundleMachineGen_01::DoBundle() {
  bundling_->timeLeft = -1;
  bundling_->bound = Machine()->Packages();
  BundlePackage* bundle = GenerateBundle(bundling_->bound);
  bundling_->bundle = bundle;
  if (bundle) RequestDstStorage(*bundle, 0);
}

BundlePackage* BundleMachineGen_01::GenerateBundle(const std::vector<IPackage*>& packages) {
  const auto record = engine::Make<BundlePackageData>();
  record->SetViewType(&engine::TypeOf<BundlePackage>());
  auto* bundle = dynamic_cast<BundlePackage*>(PackageFactory::CreatePackage(record));
  if (!bundle) return nullptr;
  bundle->SetPackages(packages);
  bundle->Transform().SetParent(&Owner());
  ElbrinExtra::ObjectExtensions::ResetToIdentity(bundle->Transform(), true);
  return bundle;
}

void BundleMachineGen_01::OnPackageOutput(std::int32_t /*requestId*/) {
  if (!bundling_) return;
  // What has arrived since the bundle was made waits for the next one.
  for (IPackage* package : bundling_->bound) machineIO_->RemoveLast(true, *package);
  ClearBundling();
}

void BundleMachineGen_01::RevertPackages() {
  MachineGeneration::RevertPackages();
  ClearBundling();
}

void BundleMachineGen_01::DestroyBundling() {
  MachineGeneration::RevertPackages();  // the bundle leaves no more
  if (bundling_ && bundling_->bundle) bundling_->bundle->DoDestroy();
  ClearBundling();
}
