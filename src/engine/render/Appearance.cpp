#include "engine/render/Appearance.h"

#include <algorithm>
#include <glm/gtc/packing.hpp>

#include "engine/render/Mesh.h"

namespace engine {
namespace {

class Values {
 public:
  Values(const Renderer& renderer, int slot, const Material& material)
      : blocks_{&renderer.Properties(slot), &renderer.Properties(), &material.Properties()} {}
  const PropertyBlock& With(PropertyId id) const {
    for (const PropertyBlock* block : blocks_) {
      if (block->Has(id)) return *block;
    }
    return *blocks_[2];
  }
  float Float(PropertyId id) const { return With(id).GetFloat(id); }
  Color GetColor(PropertyId id) const { return With(id).GetColor(id); }
  const Texture* GetTexture(PropertyId id) const { return With(id).GetTexture(id); }

 private:
  const PropertyBlock* blocks_[3];
};

Color Multiply(const Color& a, const Color& b) { return {a.r * b.r, a.g * b.g, a.b * b.b, a.a * b.a}; }

}  // namespace

void PlaceInstance(Instance& instance, const glm::mat4& place) {
  for (int i = 0; i < 3; ++i) instance.rows[i] = {place[0][i], place[1][i], place[2][i], place[3][i]};
}

Appearance AppearanceOf(const Renderer& renderer, const Part& part) {
  const Material& material = renderer.MaterialInUse(part.slot);
  const Values values(renderer, part.slot, material);
  Appearance a;
  a.look = {part.texture ? part.texture : values.GetTexture(kTexture),
            values.GetTexture(kBlendTexture),
            {.blendColor = ToColor32(values.GetColor(kBlendColor)),
             .sway = values.Float(kSway),
             .shading = material.GetShading(),
             .blending = material.GetBlending(),
             .twoSided = material.IsTwoSided(),
             .receivesShadows = renderer.ReceivesShadows(),
             .blends = values.With(kBlend).Has(kBlend) || values.Float(kRawness) > 0}};

  a.instance.color = ToColor32(Multiply(values.GetColor(kColor), part.color));
  const float blend = std::max(values.Float(kBlend), values.Float(kRawness));
  a.instance.effects =
      glm::packHalf2x16({values.Float(kBlendFromBothEnds) > 0 ? -blend : blend, values.Float(kShake)});
  const glm::vec4 whole(1, 1, 0, 0), t = values.With(kTexturePlace).GetVector(kTexturePlace, whole);
  const glm::vec4 p = part.texturePlace;
  const glm::vec2 scale(t.x, t.y), offset = glm::vec2(p.z, p.w) * scale + glm::vec2(t.z, t.w);
  a.instance.textureScale = glm::packHalf2x16(glm::vec2(p.x, p.y) * scale);
  a.instance.textureOffset = glm::packUnorm2x16(glm::fract(offset));  // textures repeat
  return a;
}

void DrawList::Reset() {
  light = Light();
  instances.clear();
  for (std::vector<DrawCall>* draws : {&shadows, &solid, &transparent}) draws->clear();
  pools.clear();
  contacts.clear();
  halos.clear();
  lamps.clear();
  meshes.clear();
}

void DrawList::AddCopies(const Renderer& renderer, const Mesh& mesh, std::span<const Copy> copies, int slot) {
  Part part;
  part.slot = slot;
  const Appearance appearance = AppearanceOf(renderer, part);
  const Color color = appearance.instance.color;
  const auto first = static_cast<std::uint32_t>(instances.size());
  for (const Copy& copy : copies) {
    Instance& instance = instances.emplace_back(appearance.instance);
    PlaceInstance(instance, copy.place);
    instance.color = ToColor32(Multiply(color, copy.color));
  }
  const float distance = (view.view * glm::vec4(renderer.WorldBounds().center, 1)).z;
  const DrawCall draw{.mesh = &mesh,
                      .look = appearance.look,
                      .first = first,
                      .count = static_cast<std::uint32_t>(copies.size()),
                      .sorting = {renderer.SortingLayer(), renderer.SortingOrder(),
                                  renderer.MaterialInUse(slot).RenderQueue(), distance}};
  (appearance.look.surface.blending == Blending::Opaque ? solid : transparent).push_back(draw);
}

}  // namespace engine
