#pragma once
#include "app/life/AWorldManager.h"

namespace Corvane {

/// The offers of a world. There are none yet.
class OfferManager : public AWorldManager {
 public:
  std::string Key() const override { return "offer_manager"; }
};

}  // namespace Corvane
