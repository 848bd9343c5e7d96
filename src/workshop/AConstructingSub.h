#pragma once
#include "engine/reflect/Type.h"
#include "utility/runtime/ObjectExtensions.h"
#include "workshop/IConstructionBlueprintProvider.h"

class Constructing;

/// The base of what is seen of a building while it is made.
class AConstructingSub : public engine::Component, public IConstructionBlueprintProvider {
  DESCRIBED(AConstructingSub, engine::Component)

 public:
  Blueprint* GetBlueprint() const override;
  virtual ::Constructing* Constructing() const;
  /// Another building is shown.
  virtual void OnConstructionSet() = 0;

 private:
  mutable engine::Ref<::Constructing> constructing_;
};
