#pragma once
#include "engine/base/Color.h"
#include "engine/reflect/Type.h"
#include "engine/scene/Component.h"

namespace engine {
class Asset;
class Material;
}  // namespace engine

/// Repeats the texture beside it as often as its object is wide.
class TexTilingMatchScale : public engine::Component {
  DESCRIBED(TexTilingMatchScale, engine::Component)

 public:
  void OnStart() override;
};

/// Gives the sprite beside it the values of a soft edge.
class Blur : public engine::Component {
  DESCRIBED(Blur, engine::Component)

 public:
  engine::Color color;
  float width = 0, strength = 0;

  void OnEnable() override;
};

/// Makes the letters bolder or thinner that some materials draw.
class FontProcessor : public engine::Component {
  DESCRIBED(FontProcessor, engine::Component)

 public:
  std::vector<engine::Ref<engine::Material>> materials;

  void SetFontWeight(float weight);
};

/// Frees pictures after a while, to see who still needs them.
class TextureDestroy : public engine::Component {
  DESCRIBED(TextureDestroy, engine::Component)

 public:
  std::vector<engine::Ref<engine::Asset>> assets;  // textures, or sprites that show one

  void DestroyIn5Seconds() { DestroyInSomeSeconds(5); }
  void DestroyInSomeSeconds(float seconds);

 private:
  static void DestroyAll(const std::vector<engine::Ref<engine::Asset>>& assets);
};

/// Paints where the line between two points meets a mesh.
class OnMeshDrawer : public engine::Component {
  DESCRIBED(OnMeshDrawer, engine::Component)

 public:
  std::int32_t PixelsSize = 10;  // of the square that it paints
  engine::Ref<engine::SceneObject> point1, point2;
  engine::Ref<engine::SceneObject> target;  // whose x it keeps to
  engine::Color color;
  bool Drawing = false;

  void OnFrame() override;
};
