#pragma once
#include "engine/reflect/Type.h"
#include "engine/scene/Component.h"

/// On a list. When that opens, it rolls just as far as the row with an arrow can be seen whole.
class ArrowFinder : public engine::Component {
  DESCRIBED(ArrowFinder, engine::Component)

 public:
  void OnEnable() override;

 private:
  void Find() const;
};
