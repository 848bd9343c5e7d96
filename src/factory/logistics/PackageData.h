/*
 * Keeps what is known of goods: species, base value, multiplier, volume and the class of their
 * view. The common base stores and saves these, and PackageDataFactory tells the classes derived
 * from it apart by typeid. One of them adds progress, with an event for those who watch it.
 */
#pragma once
#include "engine/object/Event.h"
#include "factory/logistics/IPackageData.h"
#include "services/persistence/IDataPersistent.h"

class APackageData : public engine::Object, public IPackageData, public Corvane::IDataPersistent {
 public:
  ATreeSpecies* TreeSpecies() const override { return species_.Get(); }
  void SetTreeSpecies(ATreeSpecies* species) override;
  SecuredDouble BaseValue() const override { return baseValue_; }
  void SetBaseValue(SecuredDouble value) override { baseValue_ = value; }
  SecuredDouble Multiplier() const override { return multiplier_; }
  // Not limited here; a value below 1 is raised to 1 when the record is loaded or copied.
  void SetMultiplier(SecuredDouble multiplier) override { multiplier_ = multiplier; }
  const engine::Type* ViewType() const override { return viewType_; }
  void SetViewType(const engine::Type* type) override { viewType_ = type; }
  float VolumeCost() const override { return volumeCost_; }
  void SetVolumeCost(float cost) override { volumeCost_ = cost; }
  // Computed on each call, so it follows both setters: 3 * 1.5 gives 4.5.
  SecuredDouble Value() const override { return baseValue_ * multiplier_; }
  void DisposeData() override;

  std::string Key() const override { return "PackageData"; }
  void SavePersistentData(Corvane::PersistentData& data) override;
  void LoadPersistentData(Corvane::PersistentData& data) override;

 private:
  engine::Ref<ATreeSpecies> species_;
  SecuredDouble baseValue_ = 1, multiplier_ = 1;
  // Null while no view is chosen; PackageFactory finds the name for saves by this address.
  const engine::Type* viewType_ = nullptr;
  float volumeCost_ = 0;
};

// Adds no members, but gives plain goods a typeid of their own for the factory.
class PackageData : public APackageData {};

/// Goods that a machine works on.
class ProgressPackageData : public APackageData {
 public:
  float Progress() const { return progress_; }
  void SetProgress(float progress);
  engine::Event<> OnProgressChanged;  // also when it was set to what it was

  void SavePersistentData(Corvane::PersistentData& data) override;
  void LoadPersistentData(Corvane::PersistentData& data) override;

 private:
  float progress_ = 0;
};
