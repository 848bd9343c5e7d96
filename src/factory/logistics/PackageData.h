#pragma once
#include "engine/object/Object.h"
#include "model/values/SecuredDouble.h"

/// One unit of goods.
class IPackageData {
 public:
  virtual ~IPackageData() = default;
  virtual SecuredDouble BaseValue() const = 0;
};

class PackageData : public engine::Object, public IPackageData {
 public:
  explicit PackageData(SecuredDouble baseValue = 1) : baseValue_(baseValue) {}
  SecuredDouble BaseValue() const override { return baseValue_; }

 private:
  SecuredDouble baseValue_;
};
