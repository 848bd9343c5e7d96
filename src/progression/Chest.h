#pragma once
#include "engine/content/Asset.h"

/// Chests of one kind that wait to be opened. They cannot be opened yet.
class Chest : public engine::Asset {
 public:
  int UnopenedCount() const { return unopened_; }
  void AddUnopenedChest(int amount) { unopened_ += amount; }
  /// Finds out what is in it, unless that is known.
  virtual void Setup() {}
  /// Gives one, and opens it.
  virtual void Claim(bool /*dontSetTimer*/) {}
  virtual void ClaimMultipleChests(int /*amount*/, bool /*dontSetTimer*/) {}

 private:
  int unopened_ = 0;
};
