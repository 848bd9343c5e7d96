#include "screens/developer/TextureTools.h"

#include <algorithm>

#include "engine/base/Numbers.h"
#include "engine/object/Log.h"
#include "engine/physics/MeshCollider.h"
#include "engine/physics/Physics.h"
#include "engine/reflect/Describe.h"
#include "engine/render/Material.h"
#include "engine/render/SpriteRenderer.h"
#include "engine/scene/SceneObject.h"
#include "engine/text/Format.h"
#include "utility/runtime/Executor.h"

using engine::Asset;
using engine::Ref;
using engine::Texture;

DESCRIBE(TexTilingMatchScale) {}
DESCRIBE(Blur) {
  type.Field<&Blur::color>("color");
  type.Field<&Blur::width>("width");
  type.Field<&Blur::strength>("strength");
}
DESCRIBE(FontProcessor) {
  type.Field<&FontProcessor::materials>("materials");
  type.Method<&FontProcessor::SetFontWeight>("FontWeight");
}
DESCRIBE(TextureDestroy) {
  type.Field<&TextureDestroy::assets>("assets");
  type.Method<&TextureDestroy::DestroyIn5Seconds>("DestroyIn5Seconds");
  type.Method<&TextureDestroy::DestroyInSomeSeconds>("DestroyInSomeSeconds");
}
DESCRIBE(OnMeshDrawer) {
  type.Field<&OnMeshDrawer::PixelsSize>("PixelsSize");
  type.Field<&OnMeshDrawer::point1>("point1");
  type.Field<&OnMeshDrawer::point2>("point2");
  type.Field<&OnMeshDrawer::target>("target");
  type.Field<&OnMeshDrawer::color>("color");
  type.Field<&OnMeshDrawer::Drawing>("Drawing");
}

void TexTilingMatchScale::OnStart() {
  auto* renderer = Owner().Get<engine::Renderer>();
  if (!renderer) return;
  engine::PropertyBlock block = renderer->Properties();
  block.SetVector(engine::kTexturePlace, {Owner().LossyScale().x, 1, 0, 0});
  renderer->SetProperties(block);
}

void Blur::OnEnable() {
  auto* renderer = Owner().Get<engine::SpriteRenderer>();
  if (!renderer) return;
  engine::PropertyBlock block = renderer->Properties();
  block.SetColor(engine::kColor, color);
  block.SetFloat("_Width", width);
  block.SetFloat("_Strength", strength);
  renderer->SetProperties(block);
}

void FontProcessor::SetFontWeight(float weight) {
  for (const auto& material : materials) {
    if (material) material->SetFloat("_NormalWeight", weight);
  }
}

// ---- freeing

void TextureDestroy::DestroyInSomeSeconds(float seconds) {
  Executor::Instance()->Delay(seconds, [doomed = assets] { DestroyAll(doomed); });
}

void TextureDestroy::DestroyAll(const std::vector<Ref<Asset>>& assets) {
  for (const Ref<Asset>& asset : assets) {
    const auto* sprite = dynamic_cast<engine::Sprite*>(asset.Get());
    auto* texture = sprite ? sprite->texture.Get() : dynamic_cast<Texture*>(asset.Get());
    if (!texture) {
      engine::LogInfo("Asset is null");
      break;
    }
    engine::LogInfo(engine::Format("Destroy {0}", texture->Name()));
    engine::Destroy(texture);
  }
  std::string left;
  for (const Ref<Asset>& asset : assets) {
    if (asset) left += (left.empty() ? "" : ",") + asset->Name();
  }
  engine::LogInfo(engine::Format("After Destroy: {0}", left));
}

// ---- painting

void OnMeshDrawer::OnFrame() {
  if (!Drawing) return;
  const glm::vec3 place = Owner().Position();
  Owner().SetPosition({target->Position().x, place.y, place.z});
  engine::RaycastHit hit;
  if (!engine::Physics::Linecast(point1->Position(), point2->Position(), hit)) return;
  auto* renderer = hit.collider->Owner().Get<engine::Renderer>();
  if (!dynamic_cast<engine::MeshCollider*>(hit.collider.Get()) || !renderer) return;
  Texture* texture = renderer->OwnMaterial().GetTexture();
  if (!texture) return;
  const int left = engine::ToInt(hit.texCoord.x * static_cast<float>(texture->Width()));
  const int low = engine::ToInt(hit.texCoord.y * static_cast<float>(texture->Height()));
  std::vector<engine::Color32>& pixels = texture->Change();
  for (int y = std::max(0, low); y < std::min(low + PixelsSize, texture->Height()); ++y) {
    for (int x = std::max(0, left); x < std::min(left + PixelsSize, texture->Width()); ++x) {
      pixels[static_cast<std::size_t>(y * texture->Width() + x)] = engine::ToColor32(color);
    }
  }
}
