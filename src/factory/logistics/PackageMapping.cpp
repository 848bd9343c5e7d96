/*
 * Describes one kind of goods: it finds the template for a species, tells whether a record or
 * package is of the kind, and passes on how many were produced. Volume and size come from the base
 * template, whatever the species. SetStat ties the mapping to a PackageStat, after which changes
 * of its count are reported as category 0.
 */
#include "factory/logistics/PackageMapping.h"

#include <algorithm>

#include "engine/canvas/SpriteSet.h"
#include "engine/reflect/Describe.h"
#include "engine/render/Sprite.h"
#include "factory/logistics/APackage.h"
#include "factory/logistics/ATreeSpecies.h"
#include "factory/logistics/IPackageData.h"
#include "factory/logistics/PackageStat.h"
#include "ui/framework/T.h"

DESCRIBE(PackageMapping::Mapping) {
  type.Field<&Mapping::species>("species");
  type.Field<&Mapping::packageTemplate>("template");
}
DESCRIBE(PackageMapping) {
  type.Field<&PackageMapping::id>("id");
  type.Field<&PackageMapping::displayName>("displayName");
  type.Field<&PackageMapping::iconAsset>("iconAsset");
  type.Field<&PackageMapping::defaultTemplate>("defaultTemplate");
  type.Field<&PackageMapping::mappings>("mappings");
  type.Property<&PackageMapping::DisplayName>("DisplayName");
  type.Property<&PackageMapping::IconSprite>("IconSprite");
}

std::string PackageMapping::NameOf(std::int32_t count) const { return T::Say(displayName, count); }

const engine::Sprite* PackageMapping::IconSprite() const {
  return iconAsset ? iconAsset->Find("0") : nullptr;
}

APackage* PackageMapping::GetBaseTemplate() const {
  if (defaultTemplate) return defaultTemplate.Get();
  for (const Mapping& mapping : mappings) {
    // Entries without a template are passed over, so null comes back only when none is set at all.
    if (mapping.packageTemplate) return mapping.packageTemplate.Get();
  }
  return nullptr;
}

APackage* PackageMapping::FindTemplate(const ATreeSpecies* species) const {
  // Only the first entry for the species counts; if its template is empty, the default is used,
  // which may be null even where GetBaseTemplate finds one.
  const auto found = std::find_if(mappings.begin(), mappings.end(),
                                  [species](const Mapping& one) { return one.species.Get() == species; });
  const bool isSpecial = found != mappings.end() && found->packageTemplate;
  return isSpecial ? found->packageTemplate.Get() : defaultTemplate.Get();
}

const engine::Type* PackageMapping::GetPackageType() const {
  const engine::Object* base = GetBaseTemplate();
  return base ? base->SeenAs().type : nullptr;
}
bool PackageMapping::IsSameType(const IPackageData& record) const {
  return record.ViewType() && IsSameType(*record.ViewType());
}
bool PackageMapping::IsSameType(const IPackage& package) const {
  // A cast across the hierarchy: a package that is no engine::Object gives null and so is of no
  // kind.
  const auto* view = dynamic_cast<const engine::Object*>(&package);
  return view && view->SeenAs().type && IsSameType(*view->SeenAs().type);
}
float PackageMapping::GetBaseVolumeCost() const {
  const APackage* base = GetBaseTemplate();
  return base ? base->volumeCost : 0;
}
glm::vec3 PackageMapping::GetBaseSize() const {
  const APackage* base = GetBaseTemplate();
  return base ? base->size : glm::vec3(1);
}

void PackageMapping::SetStat(PackageStat* stat) {
  // Leaves the old stat first, or its later changes would still be reported through this mapping.
  if (stat_) stat_->ProducedCount.OnValueChanged.Remove<&PackageMapping::OnProduced>(this);
  stat_ = stat;
  if (!stat) return;
  stat->ProducedCount.OnValueChanged.Set<&PackageMapping::OnProduced>(this);
  // Reports the present count at once, as it may differ from that of the previous stat.
  OnProduced();
}

double PackageMapping::GetCategoryValue(int category) const {
  // 0 for other categories and while no stat is set.
  return category == 0 && stat_ ? static_cast<double>(stat_->ProducedCount.Value()) : 0;
}
