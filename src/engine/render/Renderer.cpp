#include "engine/render/Renderer.h"

#include <algorithm>

#include "engine/reflect/Describe.h"
#include "engine/render/RenderWorld.h"

namespace engine {

DESCRIBE(Renderer) {
  type.Field<&Renderer::materials_>("materials");
  type.Property<&Renderer::CastsShadows, &Renderer::SetCastsShadows>("castsShadows").Stored();
  type.Property<&Renderer::ReceivesShadows, &Renderer::SetReceivesShadows>("receivesShadows").Stored();
  type.Property<&Renderer::ContactShadow, &Renderer::SetContactShadow>("contactShadow").Stored();
  type.Property<&Renderer::SortingLayer, &Renderer::SetSortingLayer>("sortingLayer").Stored();
  type.Property<&Renderer::SortingOrder, &Renderer::SetSortingOrder>("sortingOrder").Stored();
}

void Renderer::SetSharedMaterials(std::vector<Ref<Material>> materials) {
  materials_ = std::move(materials);
  Changed();
}

Material* Renderer::SharedMaterial(int slot) const {
  if (materials_.empty()) return nullptr;
  return materials_[std::min(static_cast<std::size_t>(slot), materials_.size() - 1)].Get();
}

void Renderer::SetSharedMaterial(Ref<Material> material, int slot) {
  if (materials_.size() <= static_cast<std::size_t>(slot)) {
    materials_.resize(static_cast<std::size_t>(slot) + 1, SharedMaterial(slot));
  }
  materials_[static_cast<std::size_t>(slot)] = material;
  Changed();
}

const Material& Renderer::MaterialInUse(int slot) const {
  const Material* material = SharedMaterial(slot);
  return material ? *material : PlainMaterial();
}

Material& Renderer::OwnMaterial(int slot) {
  Material* now = SharedMaterial(slot);
  for (const auto& own : ownMaterials_) {
    if (own.get() == now) return *own;
  }
  auto own = Make<Material>();
  own->CopyFrom(MaterialInUse(slot));
  ownMaterials_.push_back(own);
  SetSharedMaterial(own, slot);
  return *own;
}

const PropertyBlock& Renderer::Properties(int slot) const {
  static const PropertyBlock none;
  for (const auto& [of, block] : properties_) {
    if (of == slot) return block;
  }
  return none;
}

void Renderer::SetProperties(const PropertyBlock& block, int slot) {
  std::erase_if(properties_, [slot](const auto& entry) { return entry.first == slot; });
  if (!block.IsEmpty()) properties_.emplace_back(slot, block);
  Changed();
}

void Renderer::OnEnable() { RenderWorld::Current().Enter(*this); }
void Renderer::OnDisable() { RenderWorld::Current().Leave(*this); }
void Renderer::OnMoved() { RenderWorld::Current().Note(*this, News::Moved); }
void Renderer::Changed() {
  if (isListed_) RenderWorld::Current().Note(*this, News::Changed);
}

}  // namespace engine
