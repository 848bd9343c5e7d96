/*
 * Decides whether a package is of a wanted kind, and whether a storage holds at least one package
 * that suits.
 */
#include "factory/logistics/PackageFilter.h"

#include <algorithm>

#include "factory/logistics/IStorage.h"
#include "factory/logistics/PackageMapping.h"

bool APackageFilter::CanBeFulfilled(const IStorage& storage) const {
  const auto packages = storage.Packages();
  return std::any_of(packages.begin(), packages.end(), [this](const IPackage* one) { return Match(*one); });
}

TypedPackageFilter::TypedPackageFilter(PackageMapping* type) : packageType(type) {}
bool TypedPackageFilter::Match(const IPackage& package) const {
  // Without a kind nothing matches.
  return packageType && packageType->IsSameType(package);
}

bool MultiTypedPackageFilter::Match(const IPackage& package) const {
  // One matching kind is enough; empty references are skipped, and an empty list matches nothing.
  return std::any_of(packageTypes.begin(), packageTypes.end(),
                     [&package](const auto& kind) { return kind && kind->IsSameType(package); });
}
