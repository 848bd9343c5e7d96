#pragma once
#include <cstdint>

#include "engine/content/Asset.h"
#include "services/persistence/IDataPersistent.h"

/// Somebody who makes a part of the factory better.
class Supervisor : public engine::Asset, public Corvane::IDataPersistent {
 public:
  std::string id;

  std::string Key() const override { return id; }
  virtual std::int32_t CurrentLevel() const { return 0; }
  bool Unlocked() const { return CurrentLevel() >= 1; }
  virtual void AddCards(std::int32_t /*cards*/) {}
  void SavePersistentData(Corvane::PersistentData& /*data*/) override {}
  void LoadPersistentData(Corvane::PersistentData& /*data*/) override {}
};
