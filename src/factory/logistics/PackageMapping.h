#pragma once
#include <glm/vec3.hpp>
#include <vector>

#include "engine/content/Asset.h"
#include "ui/framework/IValueTrigger.h"

class APackage;
class ATreeSpecies;
class IPackage;
class IPackageData;
class PackageStat;
namespace engine {
class Sprite;
class SpriteSet;
}  // namespace engine

/// A kind of goods: its name, and the templates of its views.
class PackageMapping : public engine::Asset, public IValueTrigger {
  DESCRIBED(PackageMapping, engine::Asset, IValueTrigger)

 public:
  struct Mapping {
    DESCRIBED(Mapping)
    engine::Ref<ATreeSpecies> species;
    engine::Ref<APackage> packageTemplate;
  };

  std::string id;
  std::string displayName;  // a key of the localized texts, which has a word for one and one for many
  engine::Ref<engine::SpriteSet> iconAsset;
  engine::Ref<APackage> defaultTemplate;
  std::vector<Mapping> mappings;  // for some species

  const std::string& ID() const { return id; }
  engine::SpriteSet* IconAsset() const { return iconAsset.Get(); }
  std::string DisplayName() const { return NameOf(0); }
  /// As it stands behind that number.
  std::string NameOf(std::int32_t count) const;
  const engine::Sprite* IconSprite() const;  // the first of its icons; null without any
  /// The default one, or the first for any species.
  APackage* GetBaseTemplate() const;
  APackage* FindTemplate(const ATreeSpecies* species) const;
  /// The class of its views; null without any.
  const engine::Type* GetPackageType() const;
  /// The same, as it was when it was cached.
  const engine::Type* PkgType() const { return cachedType_ ? cachedType_ : GetPackageType(); }
  void CacheType() { cachedType_ = PkgType(); }
  void UncacheType() { cachedType_ = nullptr; }
  bool IsSameType(const engine::Type& type) const { return PkgType() && type.Is(*PkgType()); }
  bool IsSameType(const IPackageData& record) const;
  bool IsSameType(const IPackage& package) const;
  template <class T> bool IsSameType() const { return IsSameType(engine::TypeOf<T>()); }
  float GetBaseVolumeCost() const;
  glm::vec3 GetBaseSize() const;
  float GetConstructionTimbrexCount() const { return GetBaseVolumeCost() * 4; }

  /// That of the current world, or null.
  PackageStat* Stat() const { return stat_.Get(); }
  void SetStat(PackageStat* stat);

  // What conditions can wait for.
  std::vector<std::string> CategoryNames() const override { return {"ProducedCount"}; }
  double GetCategoryValue(int category) const override;

 private:
  void OnProduced() { ValueChanged(0, GetCategoryValue(0)); }
  engine::Ref<PackageStat> stat_;
  const engine::Type* cachedType_ = nullptr;
};
