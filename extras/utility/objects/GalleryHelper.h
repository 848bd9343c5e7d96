#pragma once
#include "engine/scene/Component.h"
#include "utility/runtime/IGalleryItemProvider.h"

namespace ElbrinExtra {

/// Makes a place below its object for each group of templates.
class GalleryHelper : public engine::Component {
  DESCRIBED(GalleryHelper, engine::Component)

 public:
  using Item = GalleryItem;

  engine::Ref<IGalleryItemProvider> provider;
  IGalleryItemProvider* Provider() const { return provider.Get(); }

  void Add() { Instantiate(false); }    // those that are missing
  void Create() { Instantiate(true); }  // all of them anew
  void Instantiate(bool clear);
  /// For items of one group.
  void Instantiate(const std::vector<Item>& group);
};

}  // namespace ElbrinExtra
