/*
 * Hands catalogue assets to components such as images, texts and sprite renderers. ProvideAsset
 * invalidates the selector, then the template in the header looks the asset up, asks CanUpdate and
 * passes it to the DoUpdateAsset of the concrete class. Classes with provideOnEnable can take that
 * path again at each enabling, on top of the attempt made at waking.
 */
#include "app/assets/AssetProvider.h"

#include "engine/canvas/Font.h"
#include "engine/canvas/Image.h"
#include "engine/canvas/RichText.h"
#include "engine/canvas/SpriteSet.h"
#include "engine/render/Material.h"
#include "engine/render/SpriteRenderer.h"
#include "utility/runtime/Logger.h"

namespace Zumo::AssetManager {

DESCRIBE(AssetProvider) {
  type.Field<&AssetProvider::selector>("selector");
  type.Method<&AssetProvider::ProvideAsset>("ProvideAsset");
}
DESCRIBE(ImageMaterialProvider) {}
DESCRIBE(ImageSpriteProvider) { type.Field<&ImageSpriteProvider::provideOnEnable>("provideOnEnable"); }
DESCRIBE(SpriteRendererSpriteProvider) {}
DESCRIBE(TextFontProvider) { type.Field<&TextFontProvider::provideOnEnable>("provideOnEnable"); }
DESCRIBE(TextSpriteAssetProvider) {
  type.Field<&TextSpriteAssetProvider::provideOnEnable>("provideOnEnable");
}

void AssetProvider::ProvideAsset() {
  Invalidate();
  DoProvideAsset();
}

bool AssetProvider::CanUpdate(bool ignoreError) const {
  // Because typeid is applied to the object itself, the log is tagged with the concrete class and
  // not with this base.
  const std::string tag = engine::TypeName(typeid(*this));
  const AssetEntry* entry = selector.Entry();
  if (!entry) {
    Logger::Error(&Owner(), tag, "Invalid Address");
    return false;
  }
  if (entry->Loaded()) return true;
  if (ignoreError) return false;
  Logger::Error(&Owner(), tag, "Asset \"{0}\" not ready ({1}) -> ({2})", selector.id, Name(), entry->address);
  // Without ignoreError, an asset that has not come is logged and still counts as a yes: the
  // target is then given whatever the caller passed, which may be null. With ignoreError the
  // target keeps what it has.
  return true;
}

void ImageSpriteProvider::OnEnable() {
  if (provideOnEnable) ProvideAsset();
}
void TextFontProvider::OnEnable() {
  if (provideOnEnable) ProvideAsset();
}
void TextSpriteAssetProvider::OnEnable() {
  if (provideOnEnable) ProvideAsset();
}

void ImageSpriteProvider::DoUpdateAsset(engine::Sprite* asset) {
  if (target) target->SetSprite(asset);
}
void SpriteRendererSpriteProvider::DoUpdateAsset(engine::Sprite* asset) {
  if (target) target->SetSprite(asset);
}
void TextFontProvider::DoUpdateAsset(engine::Font* asset) {
  if (target) target->SetFont(asset);
}
void TextSpriteAssetProvider::DoUpdateAsset(engine::SpriteSet* asset) {
  if (target) target->SetSprites(asset);
}

}  // namespace Zumo::AssetManager
