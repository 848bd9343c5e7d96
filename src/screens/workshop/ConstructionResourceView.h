#pragma once
#include <string>

#include "app/world/GameConfig.h"
#include "model/values/SecuredDouble.h"
#include "workshop/ConstructionManagerView.h"

/// How much of a material a workshop has, compared with what is wanted.
class ConstructionResourceView : public ConstructionManagerView {
  DESCRIBED(ConstructionResourceView, ConstructionManagerView)

 public:
  ::ResourceType resourceType = ::ResourceType::Timbrex;
  SecuredDouble amountA, amountB;  // to compare with

  ::ResourceType ResourceType() const { return resourceType; }
  void SwitchResourceType(::ResourceType resource);
  const GameConfig::ResourceInfo* ResourceInfo() const;
  std::string ResourceName() const;
  engine::Sprite* ResourceSprite() const;
  engine::SpriteSet* ResourceTMPAsset() const;

  double Amount() const;
  double CurrentAmount() const { return Amount(); }
  double CapacityAmount() const;
  SecuredDouble AmountA() const { return amountA; }
  SecuredDouble AmountB() const { return amountB; }
  void SetAmountA(SecuredDouble amount);
  void SetAmountB(SecuredDouble amount);
  bool AmountAGEqualB() const { return amountA >= amountB; }
  bool CurrentAmountGEqualA() const { return Amount() >= amountA; }
  bool CurrentAmountGEqualB() const { return Amount() >= amountB; }
  bool CurrentAmountGEqualCapacity() const { return Amount() >= CapacityAmount(); }
  std::string OfA() const;         // "86 / 20"
  std::string OfCapacity() const;  // "86 / 150"

  /// Shows who looks after the storage.
  void OnMoreCapacityPressed();
};
