#include "app/assets/AssetEntry.h"

#include "engine/canvas/SpriteSet.h"
#include "engine/content/Content.h"
#include "engine/reflect/Describe.h"
#include "engine/render/Sprite.h"
#include "engine/text/Unicode.h"
#include "utility/runtime/Logger.h"

namespace Zumo::AssetManager {

DESCRIBE(AssetAddress) {
  type.Field<&AssetAddress::id>("id");
  type.Field<&AssetAddress::path>("path");
  type.StandsFor<std::string>();
}
DESCRIBE(AssetReference) {
  type.Field<&AssetReference::key>("key");
  type.Field<&AssetReference::subObjectName>("subObjectName");
  type.StandsFor<std::string>();
}
DESCRIBE(AssetEntry) {
  type.Field<&AssetEntry::address>("address");
  type.Field<&AssetEntry::source>("source");
  type.Field<&AssetEntry::reference>("reference");
  type.Field<&AssetEntry::addressable>("addressable");
  type.Property<&AssetEntry::Loaded>("Loaded");
  type.Property<&AssetEntry::RuntimeAsset>("RuntimeAsset");
}

AssetAddress::AssetAddress(std::string id, std::string_view path) : id(std::move(id)) {
  if (path.starts_with("Assets/")) path.remove_prefix(7);
  this->path = path;
}

bool AssetAddress::Match(std::string_view pattern) const {
  return engine::ContainsIgnoringCase(path, pattern) || engine::ContainsIgnoringCase(id, pattern);
}

AssetEntry::AssetEntry(AssetAddress address, engine::Object* asset, bool addressable)
    : address(std::move(address)), source(addressable ? nullptr : asset), addressable(addressable) {
  Wakeup();
}

void AssetEntry::Wakeup() {
  load_ = nullptr;
  addressableAsset_ = nullptr;
  isLoaded_ = !addressable;
}

void AssetEntry::Load() {
  if (!addressable) {
    Logger::Error<AssetEntry>("Asset \"{0}\" is not addressable", address.id);
  } else if (reference.key.empty()) {
    Logger::Error<AssetEntry>("\"{0}\" Loading asset but no asset reference", address);
  } else if (!load_) {  // neither loaded nor on its way
    load_ = engine::Content::Current().LoadInBackground(reference.key);
    load_->Done.Add<&AssetEntry::OnArrived>(this);
  }
}

void AssetEntry::OnArrived(engine::ContentLoad* load) {
  addressableAsset_ = load->Get();
  if (auto* set = dynamic_cast<engine::SpriteSet*>(load->Get()); set && !reference.subObjectName.empty()) {
    addressableAsset_ = const_cast<engine::Sprite*>(set->Find(reference.subObjectName));
  }
  isLoaded_ = true;
  OnLoaded(this, true);
}

void AssetEntry::Release() {
  if (!addressable) return Logger::Error<AssetEntry>("Asset \"{0}\" is not addressable", address.id);
  if (!isLoaded_) return;  // what is on its way still comes
  load_->Release();
  Wakeup();
  OnLoaded(this, false);
}

}  // namespace Zumo::AssetManager
