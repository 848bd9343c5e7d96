/*
 * Keeps a stack of records together with running sums of volume and base value, so that reading
 * them needs no loop.
 */
#include "factory/logistics/PackageStack.h"

#include <utility>

#include "factory/logistics/IPackageData.h"

double PackageStack::AverageBaseValue() const {
  return packages_.empty() ? 0 : values_ / static_cast<double>(packages_.size());
}

void PackageStack::Push(std::shared_ptr<IPackageData> package) {
  // The sums are read before the move below, which leaves package null.
  volume_ += package->VolumeCost();
  values_ += package->BaseValue();
  packages_.push_back(std::move(package));
}

std::shared_ptr<IPackageData> PackageStack::Pop() {
  if (packages_.empty()) return nullptr;
  auto package = std::move(packages_.back());
  packages_.pop_back();
  // Subtracts the record's present volume, so Recount must follow a change to a record in the
  // stack. An empty stack sets the sums to exactly 0, as rounding could leave a remainder: 0.1 +
  // 0.2 - 0.2 - 0.1 gives about 2.8e-17.
  volume_ = packages_.empty() ? 0 : volume_ - package->VolumeCost();
  values_ = packages_.empty() ? 0 : values_ - package->BaseValue().Value();
  return package;
}

std::shared_ptr<IPackageData> PackageStack::Peek() const {
  return packages_.empty() ? nullptr : packages_.back();
}

void PackageStack::Replace(PackageDatas packages) {
  packages_ = std::move(packages);
  Recount();
}

void PackageStack::Dispose() {
  // The list is emptied before the first record ends, so nothing called from here finds ended
  // records in it.
  for (const auto& package : std::exchange(packages_, {})) package->DisposeData();
  volume_ = values_ = 0;
}

void PackageStack::Recount() {
  volume_ = values_ = 0;
  for (const auto& package : packages_) {
    volume_ += package->VolumeCost();
    values_ += package->BaseValue();
  }
}
