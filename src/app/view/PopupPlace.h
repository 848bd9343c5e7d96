#pragma once
#include <string>
#include <vector>

#include "app/life/WorldSub.h"
#include "engine/base/Bounds.h"
#include "engine/reflect/Type.h"

/// What some popups are about. A wide screen shows it beside them.
class PopupPlace : public WorldSub {
  DESCRIBED(PopupPlace, engine::Component)

 public:
  std::vector<std::string> popups;                  // the names of their classes
  engine::Bounds viewBounds{{0, 1, 0}, {8, 2, 8}};  // in its own space
};
