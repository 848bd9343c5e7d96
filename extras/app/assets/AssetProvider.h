/*
 * Ties an asset selector to one target component, with the kinds of both fixed by template
 * arguments. The base holds the selector and decides whether the target may be changed;
 * AssetProviderOf finds and casts the asset, then calls DoUpdateAsset, which the concrete classes
 * fill in. Waking starts this by itself. ProvideAsset is the way in once the id or the catalogue
 * has changed, because it invalidates the selector first.
 */
#pragma once
#include "app/assets/AssetSelector.h"
#include "engine/object/Log.h"
#include "engine/reflect/Describe.h"
#include "engine/scene/Component.h"

namespace engine {
class Font;
class Image;
class Material;
class RichText;
class Sprite;
class SpriteRenderer;
class SpriteSet;
class Text;
}  // namespace engine

namespace Zumo::AssetManager {

/// Gives an asset of the catalogue to some component.
class AssetProvider : public engine::Component {
  DESCRIBED(AssetProvider, engine::Component)

 public:
  AssetSelector selector;
  const AssetSelector& Selector() const { return selector; }

  /// What the id leads to now.
  void ProvideAsset();
  virtual void DoProvideAsset() = 0;
  virtual void Invalidate() { selector.Invalidate(); }

 protected:
  /// Whether the target is to be changed. Reports what is missing.
  bool CanUpdate(bool ignoreError) const;
};

template <class TAsset, class TComponent> class AssetProviderOf : public AssetProvider {
  DESCRIBED_TEMPLATE(AssetProviderOf, AssetProvider) {
    type.template Field<&AssetProviderOf::target>("target");
    type.template Field<&AssetProviderOf::ignoreError>("ignoreError");
  }

 public:
  engine::Ref<TComponent> target;
  bool ignoreError = false;  // an asset that is not there yet changes nothing

  TComponent* Target() const { return target.Get(); }
  void SetTarget(TComponent* component) { target = component; }
  /// What the id leads to, if it is loaded and of this kind.
  TAsset* Asset() const {
    AssetEntry* entry = selector.Entry();
    // The cast gives null for an asset of another kind. CanUpdate only asks whether the entry is
    // loaded, so a sprite id given to a font provider leads to a null font being passed on.
    return entry ? dynamic_cast<TAsset*>(entry->RuntimeAsset()) : nullptr;
  }
  void UpdateAsset(TAsset* asset) {
    // The check looks at the selector and not at the argument, so an asset that a caller brings
    // along also needs a selector with an entry.
    if (CanUpdate(ignoreError)) DoUpdateAsset(asset);
  }
  void DoProvideAsset() override { UpdateAsset(Asset()); }
  // Goes round ProvideAsset, so the selector is not invalidated at waking.
  void OnWake() override { DoProvideAsset(); }

 protected:
  virtual void DoUpdateAsset(TAsset* asset) = 0;
};

/// Only looks whether the asset is there.
class ImageMaterialProvider : public AssetProviderOf<engine::Material, engine::Image> {
  DESCRIBED(ImageMaterialProvider, AssetProviderOf<engine::Material, engine::Image>)

 protected:
  void DoUpdateAsset(engine::Material*) override {}
};

class ImageSpriteProvider : public AssetProviderOf<engine::Sprite, engine::Image> {
  DESCRIBED(ImageSpriteProvider, AssetProviderOf<engine::Sprite, engine::Image>)

 public:
  bool provideOnEnable = true;
  void OnEnable() override;

 protected:
  void DoUpdateAsset(engine::Sprite* asset) override;
};

class SpriteRendererSpriteProvider : public AssetProviderOf<engine::Sprite, engine::SpriteRenderer> {
  DESCRIBED(SpriteRendererSpriteProvider, AssetProviderOf<engine::Sprite, engine::SpriteRenderer>)

 protected:
  void DoUpdateAsset(engine::Sprite* asset) override;
};

class TextFontProvider : public AssetProviderOf<engine::Font, engine::Text> {
  DESCRIBED(TextFontProvider, AssetProviderOf<engine::Font, engine::Text>)

 public:
  // Off, unlike in the two providers for sprites and sprite sets: the font is set at waking, and
  // after that when something calls ProvideAsset.
  bool provideOnEnable = false;
  void OnEnable() override;

 protected:
  void DoUpdateAsset(engine::Font* asset) override;
};

class TextSpriteAssetProvider : public AssetProviderOf<engine::SpriteSet, engine::RichText> {
  DESCRIBED(TextSpriteAssetProvider, AssetProviderOf<engine::SpriteSet, engine::RichText>)

 public:
  bool provideOnEnable = true;
  void OnEnable() override;

 protected:
  void DoUpdateAsset(engine::SpriteSet* asset) override;
};

}  // namespace Zumo::AssetManager
