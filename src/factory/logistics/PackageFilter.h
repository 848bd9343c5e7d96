/*
 * Describes wanted goods as objects that answer yes or no for one package. A subclass supplies
 * only Match, and the base uses it to search a whole storage. The pop request carries such a
 * filter and passes the question on to it, so a new criterion needs no change to either.
 */
#pragma once
#include <functional>
#include <memory>
#include <vector>

#include "factory/logistics/StorageRequest.h"

class IStorage;
class PackageMapping;

/// Which goods somebody wants.
class APackageFilter {
 public:
  virtual ~APackageFilter() = default;
  virtual bool Match(const IPackage& package) const = 0;
  /// Whether the storage has any.
  bool CanBeFulfilled(const IStorage& storage) const;
};

/// Of one kind.
class TypedPackageFilter : public APackageFilter {
 public:
  explicit TypedPackageFilter(PackageMapping* type);
  engine::Ref<PackageMapping> packageType;
  bool Match(const IPackage& package) const override;
};

/// Of some kinds.
class MultiTypedPackageFilter : public APackageFilter {
 public:
  explicit MultiTypedPackageFilter(std::vector<engine::Ref<PackageMapping>> types)
      : packageTypes(std::move(types)) {}
  std::vector<engine::Ref<PackageMapping>> packageTypes;
  bool Match(const IPackage& package) const override;
};

class CustomPackageFilter : public APackageFilter {
 public:
  explicit CustomPackageFilter(std::function<bool(const IPackage&)> pred) : pred_(std::move(pred)) {}
  // An empty function matches nothing; calling it would throw std::bad_function_call.
  bool Match(const IPackage& package) const override { return pred_ && pred_(package); }

 private:
  std::function<bool(const IPackage&)> pred_;
};

/// Takes the topmost package that suits the filter, wherever it lies.
class SpecificPopRequest : public PopRequest {
 public:
  explicit SpecificPopRequest(std::shared_ptr<APackageFilter> filter) : condition(std::move(filter)) {}
  // May be null, and then the request cannot be fulfilled.
  std::shared_ptr<APackageFilter> condition;
  bool CanBeFulfilled(const IStorage& storage) const {
    return condition && condition->CanBeFulfilled(storage);
  }
};
