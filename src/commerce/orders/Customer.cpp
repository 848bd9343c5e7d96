#include "commerce/orders/Customer.h"

#include "engine/reflect/Describe.h"
#include "engine/render/Sprite.h"
#include "ui/framework/T.h"
#include "utility/runtime/GUIDAttribute.h"

DESCRIBE(Customer) {
  type.Field<&Customer::guid>("guid").With<ElbrinExtra::GUIDAttribute>();
  type.Field<&Customer::displayName>("displayName");
  type.Field<&Customer::iconFullbodyKey>("iconFullbodyKey");
  type.Field<&Customer::iconPortraitKey>("iconPortraitKey");
  type.Field<&Customer::iconFullBodySelector>("iconFullBodySelector");
  type.Field<&Customer::iconPortraitSelector>("iconPortraitSelector");
  type.Field<&Customer::isVip>("isVip");
  type.Field<&Customer::forConstruction>("forConstruction");
  type.Field<&Customer::isFlash>("isFlash");
  type.Field<&Customer::speeches>("speeches");
  type.Field<&Customer::rejectSpeeches>("rejectSpeeches");
  type.Property<&Customer::DisplayName>("DisplayName");
  type.Property<&Customer::iconPortrait>("iconPortrait");
}

std::string Customer::DisplayName() const { return T::Say(displayName); }
engine::Sprite* Customer::iconFullbody() const {
  return AssetSelector::UseValue<engine::Sprite>(iconFullBodySelector, nullptr);
}
engine::Sprite* Customer::iconPortrait() const {
  return AssetSelector::UseValue<engine::Sprite>(iconPortraitSelector, nullptr);
}
void Customer::InvalidateSelectors() {
  iconFullBodySelector.Invalidate();
  iconPortraitSelector.Invalidate();
}
