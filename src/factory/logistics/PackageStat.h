/*
 * Counts the produced goods of one kind in a value that tells its listeners, among them the
 * PackageMapping whose SetStat was given this stat.
 */
#pragma once
#include "factory/logistics/PackageMapping.h"
#include "model/values/EventedValue.h"
#include "services/persistence/IDataPersistent.h"

/// How many goods of one kind a world has made.
class PackageStat : public engine::Object, public Corvane::IDataPersistent {
 public:
  explicit PackageStat(PackageMapping& mapping) : mapping_(&mapping) {}

  PackageMapping* Mapping() const { return mapping_.Get(); }
  ElbrinExtra::DataArchitecture::EventedValueOf<std::int64_t> ProducedCount;
  // Goes through SetValue, so that listeners learn of the new count.
  void AddProduced(std::int64_t count) { ProducedCount.SetValue(ProducedCount.Value() + count); }
  void LiveDataReset() { ProducedCount.SetValue(0); }

  std::string Key() const override;
  void SavePersistentData(Corvane::PersistentData& data) override;
  void LoadPersistentData(Corvane::PersistentData& data) override;

 private:
  // Must be set, since Key reads the id from it.
  engine::Ref<PackageMapping> mapping_;
};
