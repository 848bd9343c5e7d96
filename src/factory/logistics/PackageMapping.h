#pragma once
#include "engine/content/Asset.h"

/// A kind of goods.
class PackageMapping : public engine::Asset {
  DESCRIBED(PackageMapping, engine::Asset)

 public:
  const engine::Type* packageType = nullptr;

  template <class T> bool IsSameType() const { return packageType == &engine::TypeOf<T>(); }
};
