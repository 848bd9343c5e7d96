#pragma once
#include "app/life/LifeCycle.h"
#include "engine/content/Asset.h"

/// An asset that belongs to the whole universe and to no world.
class AUniversalManager : public engine::Asset, public Corvane::IDataPersistent, public Corvane::IRedata {
 public:
  virtual void Wakeup() {}
  virtual void Begin() {}
  void BeforeRedata() override {}
  void RedataReset() override {}
  void AfterRedata() override {}
  void SavePersistentData(Corvane::PersistentData& /*data*/) override {}
  void LoadPersistentData(Corvane::PersistentData& /*data*/) override {}
};
