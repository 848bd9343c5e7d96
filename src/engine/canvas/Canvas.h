#pragma once
#include <glm/mat4x4.hpp>
#include <memory>
#include <optional>
#include <vector>

#include "engine/canvas/Drawing.h"
#include "engine/canvas/Pen.h"
#include "engine/reflect/Type.h"
#include "engine/scene/Component.h"

namespace engine {

class Camera;
class CanvasPainter;
class Graphic;

enum class CanvasMode : std::uint8_t {
  Screen,  // over everything; a pixel is a unit of the world, from the lower left corner of the screen
  Camera,  // fills the view of a camera, at a distance before it
  World    // stands in the world like anything else
};
DESCRIBED_ENUM(CanvasMode, Screen, Camera, World)

/// Shows the graphics below it. The outermost one has a size: that of the screen, 1080 units on its short
/// side or 1920 on its long one, whichever leaves more room; in the world, what its rectangle says.
class Canvas final : public Component {
  DESCRIBED(Canvas, engine::Component)
 public:
  bool isNeverHidden = false;  // in the world: by what stands before it

  CanvasMode Mode() const { return mode_; }
  void SetMode(CanvasMode mode);
  /// For `Camera` and, where touches are looked for, `World`. None: the main one.
  Camera* GetCamera() const;
  void SetCamera(Ref<Camera> camera);
  float PlaneDistance() const { return planeDistance_; }
  void SetPlaneDistance(float distance) { planeDistance_ = distance; }
  /// In the world: how many pixels pictures get for each unit.
  float Sharpness() const { return sharpness_; }
  void SetSharpness(float pixels);

  // Later ones are drawn over earlier ones. One inside another has an order of its own only if it says so.
  bool OverridesSorting() const { return overridesSorting_; }
  void SetOverridesSorting(bool overrides);
  int SortingLayer() const { return Sorter().sortingLayer_; }
  int SortingOrder() const { return Sorter().sortingOrder_; }
  void SetSortingOrder(int order);

  /// No other canvas is above it.
  bool IsRoot() const;
  const Canvas& Root() const;
  /// Pixels for each unit.
  float ScaleFactor() const;

  /// The one that shows an object; null if none does.
  static Canvas* Of(const SceneObject& object);
  /// Something under the object looks or lies different.
  static void Note(const SceneObject& object);
  void Note() { isDue_ = true; }
  /// Only this graphic does.
  void NoteChange(Graphic& graphic) { changed_.push_back(&graphic); }

  /// Fits all canvases to the screen and lays out what has changed. It happens when fingers are looked for,
  /// and before each picture.
  static void UpdateAll();
  /// The graphic that catches a touch there, in pixels of the screen; null if none does.
  static Graphic* HitAt(glm::vec2 screenPoint);
  /// The same among its own graphics.
  Graphic* HitHere(glm::vec2 screenPoint);
  /// Where a point of the screen lies in the space of an object on this canvas; nothing when it cannot be
  /// seen.
  std::optional<glm::vec2> ToLocal(glm::vec2 screenPoint, const SceneObject& object) const;

  /// All that it shows, up to date.
  const Drawing& GetDrawing();
  const glm::mat4& PixelsToWorld() const { return pixelsToWorld_; }
  CanvasPainter* GetPainter() const { return painter_.get(); }

  Canvas();
  ~Canvas() override;
  void OnEnable() override;
  void OnDisable() override;

 private:
  struct Item {
    Graphic* graphic;
    Clip clip;
    float alpha;
    bool catches;
    std::size_t firstQuad = 0;  // in the drawing
  };
  struct Around {  // what holds for all below an object
    Clip clip;
    float alpha = 1;
    bool catches = true;
  };

  bool DrawsItself() const { return overridesSorting_ || IsRoot(); }
  const Canvas& Sorter() const;
  void Show(bool draws);
  void Fit();
  void FitTo(glm::vec2 pixels);
  void SetPixelsToWorld(const glm::mat4& pixelsToWorld);
  void LookThrough();
  void Collect(const SceneObject& object, Around around);
  PixelPlace PlaceOf(const SceneObject& object) const;
  void DrawAll();
  void DrawChanged();
  void DrawItem(const Item& item);
  std::optional<glm::vec2> ToPixels(glm::vec2 screenPoint) const;

  CanvasMode mode_ = CanvasMode::Screen;
  Ref<Camera> camera_;
  float planeDistance_ = 100, sharpness_ = 1;
  bool overridesSorting_ = false;
  std::int32_t sortingLayer_ = 0, sortingOrder_ = 0;

  float scaleFactor_ = 1;
  glm::mat4 pixelsToWorld_{1}, worldToPixels_{1};
  bool isWide_ = false;
  bool isShown_ = false;           // it draws itself, and whoever looks knows it
  bool isDue_ = true;              // its graphics are others, or in other groups and masks
  bool isDrawn_ = false;           // the drawing holds all of them
  std::vector<Item> items_;        // from the first that is drawn to the last
  std::vector<Graphic*> changed_;  // since then; when one of them goes, all are looked through
  Drawing drawing_;
  std::uint32_t drawnGeneration_ = 0;  // of the shared pictures
  std::unique_ptr<CanvasPainter> painter_;
};

}  // namespace engine
