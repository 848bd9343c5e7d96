/*
 * Stores how a surface looks: a few plain fields, and a PropertyBlock for everything that has a
 * PropertyId. The setters of Material raise its revision, so whoever remembers the number can tell
 * that something changed. Colour, texture, placing and sway have no fields of their own; their
 * getters and setters read and write the block.
 */
#include "engine/render/Material.h"

#include "engine/object/Static.h"
#include "engine/reflect/Describe.h"

namespace engine {

DESCRIBE(Material) {
  type.Property<&Material::GetShading, &Material::SetShading>("shading").Stored();
  type.Property<&Material::GetBlending, &Material::SetBlending>("blending").Stored();
  type.Property<&Material::IsTwoSided, &Material::SetTwoSided>("twoSided").Stored();
  type.Property<&Material::RenderQueue, &Material::SetRenderQueue>("renderQueue").Stored();
  type.Property<&Material::GetColor, &Material::SetMainColor>("color").Stored();
  type.Property<&Material::GetTexture, &Material::SetMainTexture>("texture").Stored();
  type.Property<&Material::TextureScale, &Material::SetTextureScale>("textureScale").Stored();
  type.Property<&Material::TextureOffset, &Material::SetTextureOffset>("textureOffset").Stored();
  type.Property<&Material::Sway, &Material::SetSway>("sway").Stored();
  type.Property<&Material::BlendColor, &Material::SetBlendColor>("blendColor").Stored();
}
namespace {

constexpr glm::vec4 kWhole{1, 1, 0, 0};  // the texture as it is

/// Shows a texture as it is.
struct PictureLook : Material {
  // The setters suffice here: without a colour or a texture in the block, the getters fall back to
  // their defaults.
  PictureLook() {
    SetShading(Shading::Unlit);
    SetBlending(Blending::Transparent);
    SetTwoSided(true);
  }
};

}  // namespace

const Material& WhiteMaterial() { return Static<Material>(); }
const Material& PictureMaterial() { return Static<PictureLook>(); }

Color PropertyBlock::GetColor(PropertyId id, const Color& otherwise) const {
  const glm::vec4 v = GetVector(id, {otherwise.r, otherwise.g, otherwise.b, otherwise.a});
  return {v.r, v.g, v.b, v.a};
}

// The search is linear, and Set keeps at most one entry for each id.
const PropertyBlock::Value* PropertyBlock::Find(PropertyId id) const {
  for (const auto& [known, value] : values_) {
    if (known == id) return &value;
  }
  return nullptr;
}

void PropertyBlock::Set(PropertyId id, const Value& value) {
  if (const Value* known = Find(id)) {
    // The new value may be of another kind. After SetFloat on an id that held a vector, GetVector
    // gives its fallback.
    const_cast<Value&>(*known) = value;
  } else {
    values_.emplace_back(id, value);
  }
}

int Material::RenderQueue() const {
  // A negative number means that none was chosen. The queue then follows later changes of the
  // blending: 2000 for opaque, 3000 for transparent and additive.
  if (queue_ >= 0) return queue_;
  return blending_ == Blending::Opaque ? kOpaqueQueue : kTransparentQueue;
}

glm::vec2 Material::TextureScale() const { return glm::vec2(properties_.GetVector(kTexturePlace, kWhole)); }

void Material::SetTextureScale(glm::vec2 scale) {
  // Scale and offset share one vector, so the other half is read and written back. A scale of (2,
  // 2) with an offset of (0.5, 0) is stored as (2, 2, 0.5, 0).
  SetVector(kTexturePlace, glm::vec4(scale, TextureOffset()));
}

glm::vec2 Material::TextureOffset() const {
  const glm::vec4 place = properties_.GetVector(kTexturePlace, kWhole);
  return {place.z, place.w};
}

void Material::SetTextureOffset(glm::vec2 offset) {
  SetVector(kTexturePlace, glm::vec4(TextureScale(), offset));
}

void Material::CopyFrom(const Material& other) {
  SetName(other.Name());
  shading_ = other.shading_;
  blending_ = other.blending_;
  twoSided_ = other.twoSided_;
  queue_ = other.queue_;
  properties_ = other.properties_;
  // The revision is counted on, not copied: the other material's number could equal the one that a
  // reader of this material remembers.
  ++revision_;
}

}  // namespace engine
