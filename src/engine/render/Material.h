#pragma once
#include <cstdint>
#include <glm/vec2.hpp>
#include <glm/vec4.hpp>
#include <string>
#include <string_view>
#include <variant>
#include <vector>

#include "engine/base/Color.h"
#include "engine/content/Asset.h"
#include "engine/render/Texture.h"

namespace engine {

/// The name of a value that a surface is drawn with, ready to be compared.
class PropertyId {
 public:
  constexpr PropertyId(std::string_view name) {  // NOLINT
    for (const char c : name) hash_ = (hash_ ^ static_cast<std::uint8_t>(c)) * 16777619u;
  }
  constexpr PropertyId(const char* name) : PropertyId(std::string_view(name)) {}  // NOLINT
  constexpr bool operator==(const PropertyId&) const = default;

 private:
  std::uint32_t hash_ = 2166136261u;
};

// Those that change the picture. All others are only kept.
inline constexpr PropertyId kColor = "_Color", kTexture = "_MainTex";
inline constexpr PropertyId kTexturePlace = "_MainTex_ST";  // scale x and y, offset x and y
inline constexpr PropertyId kSway = "_Sway";                // in the wind: metres at 1 m of height
inline constexpr PropertyId kShake = "_ShakeFactor";        // trembles; from 0 to 1
/// How much of the surface shows its second colour, from 0 to 1. That comes first where the texture below is
/// dark; without one it goes along the first texture coordinate, from its far end or from both.
inline constexpr PropertyId kBlend = "_Blend", kBlendColor = "_BlendColor";
inline constexpr PropertyId kBlendTexture = "_DisolveTexture", kBlendFromBothEnds = "_BlendFrom2Sides";
/// How far the finished picture of a camera is softened, on a screen whose shorter side has 1080 pixels.
inline constexpr PropertyId kWidth = "_Width";

/// Named values of a surface.
class PropertyBlock {
 public:
  void SetFloat(PropertyId id, float value) { Set(id, value); }
  void SetVector(PropertyId id, glm::vec4 value) { Set(id, value); }
  void SetColor(PropertyId id, const Color& value) { Set(id, glm::vec4(value.r, value.g, value.b, value.a)); }
  void SetTexture(PropertyId id, Ref<Texture> value) { Set(id, value); }

  bool Has(PropertyId id) const { return Find(id); }
  // What is missing, or of another kind, gives `otherwise`.
  float GetFloat(PropertyId id, float otherwise = 0) const { return Get(id, otherwise); }
  glm::vec4 GetVector(PropertyId id, glm::vec4 otherwise = glm::vec4(0)) const { return Get(id, otherwise); }
  Color GetColor(PropertyId id, const Color& otherwise = {}) const;
  Texture* GetTexture(PropertyId id) const { return Get(id, Ref<Texture>()).Get(); }

  bool IsEmpty() const { return values_.empty(); }
  void Clear() { values_.clear(); }

 private:
  using Value = std::variant<float, glm::vec4, Ref<Texture>>;
  const Value* Find(PropertyId id) const;
  void Set(PropertyId id, const Value& value);
  template <class T> T Get(PropertyId id, T otherwise) const {
    const Value* value = Find(id);
    const T* found = value ? std::get_if<T>(value) : nullptr;
    return found ? *found : otherwise;
  }

  std::vector<std::pair<PropertyId, Value>> values_;
};

/// `Ground` is large and flat: lamps light it in soft pools.
enum class Shading : std::uint8_t { Lit, Ground, Unlit };
enum class Blending : std::uint8_t { Opaque, Transparent, Additive };
DESCRIBED_ENUM(Shading, Lit, Ground, Unlit)
DESCRIBED_ENUM(Blending, Opaque, Transparent, Additive)

/// How a surface looks. All renderers that share it follow its changes.
class Material : public Asset {
  DESCRIBED(Material, engine::Asset)
 public:
  static constexpr int kOpaqueQueue = 2000, kTransparentQueue = 3000;

  Shading GetShading() const { return shading_; }
  void SetShading(Shading shading) { Change(shading_, shading); }
  Blending GetBlending() const { return blending_; }
  void SetBlending(Blending blending) { Change(blending_, blending); }
  bool IsTwoSided() const { return twoSided_; }
  void SetTwoSided(bool twoSided) { Change(twoSided_, twoSided); }
  /// Smaller ones are drawn earlier. By default it follows from the blending.
  int RenderQueue() const;
  void SetRenderQueue(int queue) { Change(queue_, queue); }

  Color GetColor() const { return properties_.GetColor(kColor); }
  void SetMainColor(const Color& color) { SetColor(kColor, color); }
  Texture* GetTexture() const { return properties_.GetTexture(kTexture); }
  void SetMainTexture(Ref<Texture> texture) { SetTexture(kTexture, texture); }
  glm::vec2 TextureScale() const;
  void SetTextureScale(glm::vec2 scale);
  glm::vec2 TextureOffset() const;
  void SetTextureOffset(glm::vec2 offset);

  const PropertyBlock& Properties() const { return properties_; }
  void SetFloat(PropertyId id, float value) { Write().SetFloat(id, value); }
  void SetVector(PropertyId id, glm::vec4 value) { Write().SetVector(id, value); }
  void SetColor(PropertyId id, const Color& value) { Write().SetColor(id, value); }
  void SetTexture(PropertyId id, Ref<Texture> value) { Write().SetTexture(id, value); }

  /// In the wind, at 1 m of height, in metres.
  float Sway() const { return properties_.GetFloat(kSway); }
  void SetSway(float sway) { SetFloat(kSway, sway); }
  Color BlendColor() const { return properties_.GetColor(kBlendColor); }
  void SetBlendColor(const Color& color) { SetColor(kBlendColor, color); }

  void CopyFrom(const Material& other);
  std::uint32_t Revision() const { return revision_; }

 private:
  template <class T> void Change(T& field, T value) {
    field = value;
    ++revision_;
  }
  PropertyBlock& Write() {
    ++revision_;
    return properties_;
  }

  Shading shading_ = Shading::Lit;
  Blending blending_ = Blending::Opaque;
  bool twoSided_ = false;
  int queue_ = -1;
  PropertyBlock properties_;
  std::uint32_t revision_ = 1;
};

/// White, so that the colours of the mesh show.
const Material& WhiteMaterial();
/// Shows a texture as it is, with its opacity, from both sides.
const Material& PictureMaterial();

}  // namespace engine
