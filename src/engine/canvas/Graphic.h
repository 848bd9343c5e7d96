#pragma once
#include "engine/base/Color.h"
#include "engine/canvas/Drawing.h"
#include "engine/canvas/Pen.h"
#include "engine/canvas/RectTransform.h"
#include "engine/tween/Tween.h"

namespace engine {

class Material;

/// Something that a canvas shows in a rectangle. There is at most one on an object; those of the children are
/// drawn over it.
class Graphic : public Component {
  DESCRIBED(Graphic, engine::Component)
 public:
  /// Whether it catches touches, for itself and for the objects above it.
  bool hitTarget = true;
  float hitMargin = 0;  // so far around the rectangle touches count as well

  Color GetColor() const { return color_; }
  void SetColor(const Color& color) { Change(color_, color); }
  /// Its colour is laid over the graphic's; none by default.
  Material* GetMaterial() const;
  void SetMaterial(Ref<Material> material);

  /// Another colour on top of its own, which comes slowly.
  void CrossfadeColor(const Color& color, float seconds, bool ignoreTimeScale, bool useAlpha = true,
                      bool useRgb = true);
  void CrossfadeAlpha(float alpha, float seconds, bool ignoreTimeScale);
  Color Overlay() const { return overlay_; }

  RectTransform& Rectangle() const { return RectTransform::Need(Owner()); }
  /// Shows it. It is asked again when something has changed.
  virtual void Draw(Pen& pen) = 0;
  /// Whether a point in its own space belongs to it. It lies in the rectangle, or in the margin.
  virtual bool IsHit(glm::vec2 /*point*/) const { return true; }

  /// It looks different from now on.
  void Changed();

  void OnEnable() override;
  void OnDisable() override;
  void OnDestroy() override;
  void OnMoved() override;
  void OnHierarchyChanged() override;

 protected:
  template <class T> void Change(T& field, const T& value) {
    if (field == value) return;
    field = value;
    Changed();
  }

 private:
  friend class Canvas;
  /// What its last drawing was made for.
  struct Seen {
    PixelPlace place;
    float pixels = 0;
    Clip clip;
    Color tint;
    std::uint32_t generation = 0;  // of the shared pictures
    bool operator==(const Seen&) const = default;
  };
  void DrawFor(const Seen& seen);
  void Note();
  void FindCanvas();

  Color color_, overlay_;
  Ref<Material> material_;
  Drawing drawing_;
  Seen seen_;
  bool hasChanged_ = true;
  Ref<Canvas> drawnBy_;     // null until a canvas has found it
  std::size_t number_ = 0;  // among its graphics
  bool isNoted_ = false;    // the canvas knows that it is to look again
};

}  // namespace engine
