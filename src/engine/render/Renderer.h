#pragma once
#include <glm/mat4x4.hpp>
#include <memory>
#include <vector>

#include "engine/base/Bounds.h"
#include "engine/reflect/Type.h"
#include "engine/render/Material.h"
#include "engine/scene/Component.h"

namespace engine {

class Mesh;
class RenderWorld;
struct DrawList;

/// One sub-mesh that a renderer shows.
struct Part {
  const Mesh* mesh = nullptr;
  int subMesh = 0;
  int slot = 0;                      // of its material
  const Texture* texture = nullptr;  // in place of the material's
  Color color;                       // on top of the material's
  glm::vec4 texturePlace{1, 1, 0, 0};
  glm::mat4 place{1};
};

/// Shows something at the place of its object. Whatever changes is seen from the next picture on.
class Renderer : public Component {
  DESCRIBED(Renderer, engine::Component)
 public:
  // ---- materials. Slot i belongs to sub-mesh i; the last one serves all that follow.
  const std::vector<Ref<Material>>& SharedMaterials() const { return materials_; }
  void SetSharedMaterials(std::vector<Ref<Material>> materials);
  Material* SharedMaterial(int slot = 0) const;
  void SetSharedMaterial(Ref<Material> material, int slot = 0);
  /// What it is drawn with: the shared one, or else a plain one.
  const Material& MaterialInUse(int slot = 0) const;
  /// A copy that this renderer alone uses, made when it is first asked for.
  Material& OwnMaterial(int slot = 0);

  // ---- values in place of the material's: those of one slot come before those of the whole renderer (-1).
  const PropertyBlock& Properties(int slot = -1) const;
  void SetProperties(const PropertyBlock& block, int slot = -1);

  bool CastsShadows() const { return castsShadows_; }
  void SetCastsShadows(bool casts) { Change(castsShadows_, casts); }
  bool ReceivesShadows() const { return receivesShadows_; }
  void SetReceivesShadows(bool receives) { Change(receivesShadows_, receives); }
  /// The darkness of the soft patch where it stands, from 0 to 1.
  float ContactShadow() const { return contactShadow_; }
  void SetContactShadow(float darkness) { Change(contactShadow_, darkness); }
  // What is transparent is drawn by sorting layer, then by order, then from far to near.
  int SortingLayer() const { return sortingLayer_; }
  void SetSortingLayer(int layer) { Change(sortingLayer_, layer); }
  int SortingOrder() const { return sortingOrder_; }
  void SetSortingOrder(int order) { Change(sortingOrder_, order); }

  /// The box around all it shows, in the world.
  virtual Bounds WorldBounds() const = 0;

  void OnEnable() override;
  void OnDisable() override;
  void OnMoved() override;

 protected:
  /// What it shows. It is asked again when something has changed.
  virtual void Collect(std::vector<Part>& /*parts*/) const {}

  /// Whether it takes part in the making of each picture, with the two functions below.
  virtual bool JoinsPictures() const { return false; }
  virtual void Prepare() {}                  // before the cameras look
  virtual void AddTo(DrawList& /*list*/) {}  // for each camera that sees its bounds
  /// What it looks like without a material.
  virtual const Material& PlainMaterial() const { return WhiteMaterial(); }
  /// Something other than its pose has changed.
  void Changed();
  template <class T> void Change(T& field, const T& value) {
    if (field == value) return;
    field = value;
    Changed();
  }

 private:
  friend class RenderWorld;
  struct Place {
    std::uint32_t group, index;
  };

  std::vector<Ref<Material>> materials_;
  std::vector<std::shared_ptr<Material>> ownMaterials_;
  std::vector<std::pair<int, PropertyBlock>> properties_;
  float contactShadow_ = 0;
  int sortingLayer_ = 0, sortingOrder_ = 0;
  bool castsShadows_ = true, receivesShadows_ = true;

  enum class News : std::uint8_t { None, Moved, Changed };
  News news_ = News::None;
  bool isListed_ = false;
  std::vector<Place> places_;  // in the world's groups, one for each part
};

}  // namespace engine
