#include "screens/workshop/ConstructionResourceView.h"

#include "engine/canvas/SpriteSet.h"
#include "engine/reflect/Describe.h"
#include "engine/render/Sprite.h"
#include "screens/supervisors/SupervisorView.h"
#include "workshop/ConstructionManager.h"
#include "workshop/ConstructionSupervisor.h"

DESCRIBE(ConstructionResourceView) {
  using Self = ConstructionResourceView;
  type.Field<&Self::resourceType>("resourceType");
  type.Field<&Self::amountA>("amountA");
  type.Field<&Self::amountB>("amountB");
  type.Property<&Self::ResourceType>("ResourceType");
  type.Property<&Self::ResourceName>("ResourceName");
  type.Property<&Self::ResourceSprite>("ResourceSprite");
  type.Property<&Self::ResourceTMPAsset>("ResourceTMPAsset");
  type.Property<&Self::Amount>("Amount");
  type.Property<&Self::CurrentAmount>("CurrentAmount");
  type.Property<&Self::CapacityAmount>("CapacityAmount");
  type.Property<&Self::AmountA, &Self::SetAmountA>("AmountA");
  type.Property<&Self::AmountB, &Self::SetAmountB>("AmountB");
  type.Property<&Self::AmountAGEqualB>("AmountAGEqualB");
  type.Property<&Self::CurrentAmountGEqualA>("CurrentAmountGEqualA");
  type.Property<&Self::CurrentAmountGEqualB>("CurrentAmountGEqualB");
  type.Property<&Self::CurrentAmountGEqualCapacity>("CurrentAmountGEqualCapacity");
  type.Property<&Self::OfA>("OfA");
  type.Property<&Self::OfCapacity>("OfCapacity");
  type.Method<&Self::OnMoreCapacityPressed>("OnMoreCapacityPressed");
}

void ConstructionResourceView::SwitchResourceType(::ResourceType resource) {
  resourceType = resource;
  TriggerChangedAll();
}
const GameConfig::ResourceInfo* ConstructionResourceView::ResourceInfo() const {
  return GameConfig::Instance().GetResourceInfo(resourceType);
}
std::string ConstructionResourceView::ResourceName() const {
  return ResourceInfo() ? ResourceInfo()->DisplayName() : "";
}
engine::Sprite* ConstructionResourceView::ResourceSprite() const {
  return ResourceInfo() ? ResourceInfo()->Icon() : nullptr;
}
engine::SpriteSet* ConstructionResourceView::ResourceTMPAsset() const {
  return ResourceInfo() ? ResourceInfo()->TmpSprite() : nullptr;
}

double ConstructionResourceView::Amount() const {
  return Manager() ? Manager()->GetResourceAmount(resourceType) : 0;
}
double ConstructionResourceView::CapacityAmount() const {
  return Manager() ? Manager()->GetResourceCapacity(resourceType) : 0;
}
void ConstructionResourceView::SetAmountA(SecuredDouble amount) {
  amountA = amount;
  TriggerChanged_Resource();
}
void ConstructionResourceView::SetAmountB(SecuredDouble amount) {
  amountB = amount;
  TriggerChanged_Resource();
}
std::string ConstructionResourceView::OfA() const {
  return engine::Format("{0} / {1}", std::floor(Amount()), amountA);
}
std::string ConstructionResourceView::OfCapacity() const {
  return engine::Format("{0} / {1}", std::floor(Amount()), std::floor(CapacityAmount()));
}

void ConstructionResourceView::OnMoreCapacityPressed() {
  const ConstructionManager* manager = CurrentManager();
  if (manager) SupervisorView::ShowPopupOf(manager->Supervisor_Storage(), false);
}
