/*
 * Saves and restores records of goods, and replaces unusable numbers while loading. The base class
 * handles the common fields; the subclass calls it first and adds its progress. PackageDataFactory
 * copies records through the same methods, so a field left out here is lost in copies as well as
 * in saves.
 */
#include "factory/logistics/PackageData.h"

#include <algorithm>
#include <cmath>

#include "factory/logistics/ATreeSpecies.h"
#include "factory/logistics/PackageDataFactory.h"
#include "factory/logistics/PackageFactory.h"
#include "factory/logistics/TreeResources.h"

using Corvane::PersistentData;

namespace {

template <class T> T Finite(T value, T otherwise) {
  return std::isfinite(static_cast<double>(value)) ? value : otherwise;
}

}  // namespace

void APackageData::SetTreeSpecies(ATreeSpecies* species) { species_ = species; }
void APackageData::DisposeData() { engine::detail::Death(GetLife()); }

void APackageData::SavePersistentData(PersistentData& data) {
  // Looks at the dynamic class, so a subclass that calls this gets its own name written.
  PackageDataFactory::WriteType(*this, data);
  data.Set("treeSpecies", species_ ? Corvane::PersistentValue(species_->guid) : Corvane::PersistentValue());
  data.Set("baseValue", baseValue_);
  data.Set("multiplier", multiplier_);
  data.Set("volumeCost", volumeCost_);
  PackageFactory::WriteViewType(*this, data);
}

void APackageData::LoadPersistentData(PersistentData& data) {
  species_ = TreeResources::GetSpecies(PersistentDataHelper::ReadText(data, "treeSpecies"));
  baseValue_ = Finite(data.Get<SecuredDouble>("baseValue", 1), SecuredDouble(1));
  // A multiplier below 1 is raised: 0.5 and NaN both load as 1.
  multiplier_ = SecuredDouble::Max(1, Finite(data.Get<SecuredDouble>("multiplier", 1), SecuredDouble(1)));
  // Finite comes first, since std::max(0.0f, NaN) would give 0 instead of the default 1; -2
  // becomes 0.
  volumeCost_ = std::max(0.0f, Finite(data.Get<float>("volumeCost", 1), 1.0f));
  viewType_ = PackageFactory::GetViewType(data);
}

void ProgressPackageData::SetProgress(float progress) {
  progress_ = progress;
  OnProgressChanged();
}

void ProgressPackageData::SavePersistentData(PersistentData& data) {
  APackageData::SavePersistentData(data);
  data.Set("progress", progress_);
}

void ProgressPackageData::LoadPersistentData(PersistentData& data) {
  APackageData::LoadPersistentData(data);
  // Set directly, so loading does not raise OnProgressChanged.
  progress_ = Finite(data.Get<float>("progress", 0), 0.0f);
}
