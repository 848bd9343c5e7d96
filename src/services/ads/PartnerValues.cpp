#include "services/ads/PartnerValues.h"

#include <algorithm>

#include "engine/content/Content.h"
#include "engine/reflect/Describe.h"

DESCRIBE(PartnerValues::Product) {
  type.Field<&Product::item>("item");
  type.Field<&Product::price>("price");
  type.Field<&Product::name>("name");
  type.Field<&Product::desc>("desc");
  type.Field<&Product::amount>("amount");
  type.Field<&Product::picture>("picture");
  type.Field<&Product::once>("once");
  type.Field<&Product::daily>("daily");
  type.Field<&Product::days>("days");
  type.Field<&Product::trialDays>("trialDays");
}
DESCRIBE(PartnerValues) {
  type.Field<&PartnerValues::packaged>("packaged");
  type.Field<&PartnerValues::cloud>("cloud");
  type.Field<&PartnerValues::products>("products");
}

const PartnerValues* PartnerValues::Current() {
  return engine::Content::Current().Get<PartnerValues>("PartnerValues");
}

const std::string* PartnerValues::Find(Texts PartnerValues::*values, std::string_view key) {
  const PartnerValues* partner = Current();
  if (!partner) return nullptr;
  const auto found = (partner->*values).find(key);
  return found == (partner->*values).end() ? nullptr : &found->second;
}

const PartnerValues::Product* PartnerValues::FindProduct(std::string_view item) {
  const PartnerValues* partner = Current();
  if (!partner) return nullptr;
  const auto found = std::ranges::find(partner->products, item, &Product::item);
  return found == partner->products.end() ? nullptr : &*found;
}
