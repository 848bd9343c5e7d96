#pragma once
#include <string>

#include "app/assets/AssetEntry.h"
#include "engine/reflect/Type.h"

namespace Zumo::AssetManager {

/// Names something in the catalogue by its id. It remembers where the id led when it was first asked: after a
/// change of variants, invalidate it. Files may write just the id.
struct AssetSelector {
  DESCRIBED(AssetSelector)

  std::string id;

  AssetSelector() = default;
  AssetSelector(std::string id) : id(std::move(id)) {}  // NOLINT: meant to be implicit
  explicit operator std::string() const { return id; }

  bool IsValid() const { return !id.empty(); }
  /// Null for an unknown id.
  AssetEntry* Entry() const;
  void Invalidate() { entry_ = nullptr; }

  /// The asset as a T when it is loaded and one, otherwise `directReference`:
  /// `AssetSelector::UseValue<Sprite>(iconSelector, icon.Get())`
  template <class T> static T* UseValue(const AssetSelector& sel, T* directReference) {
    AssetEntry* entry = sel.Entry();
    T* asset = entry ? entry->GetRuntimeAsset<T>() : nullptr;
    return asset ? asset : directReference;
  }

 private:
  mutable engine::Ref<AssetEntry> entry_;
};

}  // namespace Zumo::AssetManager

using Zumo::AssetManager::AssetSelector;
