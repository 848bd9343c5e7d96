#pragma once
#include <string>
#include <vector>

#include "app/assets/AssetSelector.h"
#include "engine/content/Asset.h"

namespace engine {
class Sprite;
}

/// Somebody who orders goods, and what he has to say about it.
class Customer : public engine::Asset {
  DESCRIBED(Customer, engine::Asset)

 public:
  std::string guid;
  std::string displayName;  // a key of the localized texts
  std::string iconFullbodyKey, iconPortraitKey;
  AssetSelector iconFullBodySelector, iconPortraitSelector;
  bool isVip = false;            // makes special orders, and doubles others
  bool forConstruction = false;  // orders from the workshop
  bool isFlash = false;          // and is in a hurry
  std::vector<std::string> speeches, rejectSpeeches;

  std::string DisplayName() const;
  // Null while there is none.
  engine::Sprite* iconFullbody() const;
  engine::Sprite* iconPortrait() const;
  bool IsFlash() const { return isFlash; }
  void InvalidateSelectors();
};
