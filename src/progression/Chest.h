#pragma once
#include "engine/content/Asset.h"

/// Chests of one kind that wait to be opened. They cannot be opened yet.
class Chest : public engine::Asset {
 public:
  int UnopenedCount() const { return unopened_; }
  void AddUnopenedChest(int amount) { unopened_ += amount; }
  virtual void ClaimMultipleChests(int /*amount*/, bool /*dontSetTimer*/) {}

 private:
  int unopened_ = 0;
};
