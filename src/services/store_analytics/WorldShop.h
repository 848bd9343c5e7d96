#pragma once
#include "app/life/AWorldManager.h"

/// The shop of a world. Its shelves are empty.
class WorldShop : public AWorldManager {
 public:
  std::string Key() const override { return "WorldShop"; }
};
