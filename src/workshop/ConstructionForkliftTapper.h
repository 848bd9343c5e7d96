#pragma once
#include "engine/reflect/Type.h"
#include "utility/runtime/ObjectExtensions.h"

class ConstructionSiteView;
class Forklift;

/// What a tap on a forklift of the workshop does: it wakes the driver, or leads to who makes him better.
class ConstructionForkliftTapper : public engine::Component {
  DESCRIBED(ConstructionForkliftTapper, engine::Component)

 public:
  void OnTapped();

 private:
  engine::Ref<Forklift> forklift_;
  engine::Ref<ConstructionSiteView> constructionSiteView_;
};
