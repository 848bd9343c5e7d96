/*
 * Gathers the graphics below a canvas into one list, draws them into one Drawing and finds which
 * of them a touch hits. UpdateAll fits root canvases to screen, camera or world, shows those that
 * draw themselves and settles the layout. Notes only set isDue_ or add to changed_; the work waits
 * until GetDrawing or HitHere asks. Canvases without an order of their own leave their graphics to
 * their Sorter, while mode, scale and pixel space come from the Root.
 */
#include "engine/canvas/Canvas.h"

#include <algorithm>
#include <glm/gtc/matrix_transform.hpp>
#include <tuple>

#include "engine/base/Plane.h"
#include "engine/canvas/CanvasGroup.h"
#include "engine/canvas/CanvasPainter.h"
#include "engine/canvas/EventSystem.h"
#include "engine/canvas/Graphic.h"
#include "engine/canvas/Layout.h"
#include "engine/canvas/Mask.h"
#include "engine/canvas/Pictures.h"
#include "engine/object/Static.h"
#include "engine/platform/Screen.h"
#include "engine/reflect/Describe.h"
#include "engine/render/Camera.h"
#include "engine/render/Material.h"
#include "engine/render/RenderWorld.h"
#include "engine/scene/Runtime.h"
#include "engine/scene/SceneObject.h"

namespace engine {

DESCRIBE(Canvas) {
  type.Property<&Canvas::Mode, &Canvas::SetMode>("mode").Stored();
  type.Field<&Canvas::camera_>("camera");
  type.Property<&Canvas::PlaneDistance, &Canvas::SetPlaneDistance>("planeDistance").Stored();
  type.Property<&Canvas::Sharpness, &Canvas::SetSharpness>("sharpness").Stored();
  type.Property<&Canvas::OverridesSorting, &Canvas::SetOverridesSorting>("overridesSorting").Stored();
  type.Field<&Canvas::sortingLayer_>("sortingLayer");
  type.Field<&Canvas::sortingOrder_>("sortingOrder");
  type.Field<&Canvas::isNeverHidden>("isNeverHidden");
}

namespace {

constexpr float kShortSide = 1080, kLongSide = 1920;
constexpr float kBeyond = 64;  // how far shadows and rims may reach out of a rectangle, in units

/// All that are enabled, in the order in which they became so.
class Canvases : public Object {
 public:
  Canvases() {
    EventSystem::Current();  // it brings the fingers
    Runtime::Current().Settled.Add<&Canvases::Update>(this);
  }
  void Update() { Canvas::UpdateAll(); }

  std::vector<Canvas*> all;
};

// Where the two overlap. If they don't, left ends up beyond right or bottom above top: 0 to 10 and
// 20 to 30 give 20 to 10.
glm::vec4 Cut(const glm::vec4& a, const glm::vec4& b) {
  return {std::max(a.x, b.x), std::max(a.y, b.y), std::min(a.z, b.z), std::min(a.w, b.w)};
}

/// Left, bottom, right and top of a rectangle on the canvas.
glm::vec4 EdgesOf(const PixelPlace& place, const Rect& rect) {
  // Starts inside out, so that the first corner replaces all four. Every corner is needed, since a
  // turned rectangle can have its extremes at any of them.
  glm::vec4 edges(1e9f, 1e9f, -1e9f, -1e9f);
  for (const glm::vec2 corner :
       {rect.Position(), rect.Max(), glm::vec2(rect.x, rect.yMax()), glm::vec2(rect.xMax(), rect.y)}) {
    const glm::vec2 at = place.At(corner);
    edges = {std::min(edges.x, at.x), std::min(edges.y, at.y), std::max(edges.z, at.x),
             std::max(edges.w, at.y)};
  }
  return edges;
}

}  // namespace

Canvas::Canvas() = default;
Canvas::~Canvas() = default;

// ---- settings

void Canvas::SetMode(CanvasMode mode) {
  mode_ = mode;
  Note();
}

Camera* Canvas::GetCamera() const { return camera_ ? camera_.Get() : Camera::Main(); }
void Canvas::SetCamera(Ref<Camera> camera) { camera_ = camera; }

void Canvas::SetSharpness(float pixels) {
  sharpness_ = pixels;
  Note();
}

void Canvas::SetOverridesSorting(bool overrides) { overridesSorting_ = overrides; }
void Canvas::SetSortingOrder(int order) { sortingOrder_ = order; }

// ---- who is above whom

Canvas* Canvas::Of(const SceneObject& object) {
  // The object itself counts too. Only enabled canvases are found, since OnEnable enters the
  // pointer and OnDisable takes it away.
  for (const SceneObject* above = &object; above; above = above->Parent()) {
    const RectTransform* rect = RectTransform::Of(*above);
    if (rect && rect->canvas) return rect->canvas;
  }
  return nullptr;
}

bool Canvas::IsRoot() const { return &Root() == this; }

const Canvas& Canvas::Root() const {
  const Canvas* root = this;
  while (const SceneObject* parent = root->Owner().Parent()) {
    const Canvas* above = Of(*parent);
    if (!above) break;
    root = above;
  }
  return *root;
}

/// The one whose order counts for this one.
const Canvas& Canvas::Sorter() const {
  // Ends at the root at the latest, which draws itself. For a canvas that is not the root, Of has
  // already found one above, so the pointer is not null.
  const Canvas* sorter = this;
  while (!sorter->DrawsItself()) sorter = Of(*sorter->Owner().Parent());
  return *sorter;
}

float Canvas::ScaleFactor() const { return Root().scaleFactor_; }

void Canvas::Note(const SceneObject& object) {
  // The note goes to the Sorter, since the graphics are in its list and not in that of a nested
  // canvas.
  if (const Canvas* canvas = Of(object)) const_cast<Canvas&>(canvas->Sorter()).Note();
}

// ---- life

void Canvas::OnEnable() {
  Static<Canvases>().all.push_back(this);
  RectTransform::Need(Owner()).canvas = this;
  if (IsRoot()) Fit();
  Note();
  // Graphics from here down may have been in the list of the canvas above, which must look through
  // again.
  if (const SceneObject* parent = Owner().Parent()) Note(*parent);
}

void Canvas::OnDisable() {
  std::erase(Static<Canvases>().all, this);
  RectTransform& rect = RectTransform::Need(Owner());
  // With the pointer gone, Of finds the canvas above for everything below, and the note to the
  // parent at the end makes that one take the graphics in.
  if (rect.canvas == this) rect.canvas = nullptr;
  Show(false);
  if (const SceneObject* parent = Owner().Parent()) Note(*parent);
}

/// Makes sure that it is drawn where and when it should be, if it draws itself at all.
void Canvas::Show(bool draws) {
  // Whether it draws itself decides who lists its graphics, so a switch makes both canvases due.
  if (std::exchange(isShown_, draws) != draws) {
    Note();
    if (const SceneObject* parent = Owner().Parent()) Note(*parent);
  }
  if (!painter_) painter_ = std::make_unique<CanvasPainter>(*this);
  const Canvas& root = Root();
  const bool inWorld = draws && root.mode_ == CanvasMode::World;
  auto* renderer = Owner().Get<CanvasRenderer>();
  if (inWorld && !renderer) renderer = Owner().Add<CanvasRenderer>();
  if (renderer && renderer->Enabled() != inWorld) renderer->SetEnabled(inWorld);

  std::vector<Overlay>& overlays = RenderWorld::Current().overlays;
  const auto found = std::find_if(overlays.begin(), overlays.end(), [this](const Overlay& overlay) {
    return overlay.painter == painter_.get();
  });
  if (!draws || inWorld) {
    if (found != overlays.end()) overlays.erase(found);
    return;
  }
  // Built anew on each call and written over the old entry, so changes of camera, layer or order
  // arrive without a note.
  const Overlay wanted{painter_.get(), root.mode_ == CanvasMode::Camera ? root.GetCamera() : nullptr,
                       sortingLayer_, sortingOrder_};
  found != overlays.end() ? void(*found = wanted) : overlays.push_back(wanted);
}

void Canvas::UpdateAll() {
  // A copy, so that canvases enabled or disabled meanwhile don't upset the loop; the check below
  // passes over the latter.
  const std::vector<Canvas*> all = Static<Canvases>().all;
  for (Canvas* canvas : all) {
    if (!canvas->IsActiveAndEnabled()) continue;
    if (canvas->IsRoot()) canvas->Fit();
    canvas->Show(canvas->DrawsItself());
  }
  Layout::SettleAll();
}

// ---- its place

void Canvas::Fit() {
  RectTransform& rect = RectTransform::Need(Owner());
  const bool isWide = RectTransform::IsWide();
  if (std::exchange(isWide_, isWide) != isWide) rect.PlaceAll();

  if (mode_ == CanvasMode::World) {
    scaleFactor_ = sharpness_;
    const Rect own = rect.OwnRect();
    // Pixel (0, 0) is the lower left corner of the rectangle. With a sharpness of 2 and a
    // rectangle starting at (-50, -50), pixel (100, 100) lies at 100 / 2 - 50, so at (0, 0).
    const glm::mat4 fromPixels =
        glm::scale(glm::translate(glm::mat4(1), {own.x, own.y, 0}), glm::vec3(1 / sharpness_));
    return SetPixelsToWorld(Owner().LocalToWorld() * fromPixels);
  }
  const Camera* camera = mode_ == CanvasMode::Camera ? GetCamera() : nullptr;
  glm::vec2 pixels(Screen::Current().width, Screen::Current().height);
  if (camera) pixels = glm::vec2(camera->TargetSize()) * camera->viewport.Size();
  const float shortSide = std::min(pixels.x, pixels.y), longSide = std::max(pixels.x, pixels.y);
  // The smaller ratio wins, so neither side falls short of its measure: 1024 x 768 gives min(0.71,
  // 0.53) = 0.53 and a canvas of 1920 x 1440 units. The lower bound keeps a screen without size
  // from causing a division by zero.
  scaleFactor_ = std::max(std::min(shortSide / kShortSide, longSide / kLongSide), 0.01f);
  rect.SetPivot({0.5f, 0.5f});
  rect.SetSizeDelta(pixels / scaleFactor_);

  SceneObject& object = Owner();
  glm::vec3 place(pixels * 0.5f, 0);
  glm::quat rotation(1, 0, 0, 0);
  float perPixel = 1;
  if (camera) {
    place = camera->ViewportToWorld({0.5f, 0.5f, planeDistance_});
    rotation = camera->Owner().Rotation();
    // Middle to right edge of the view, doubled, is its width at this distance; a half of 10 units
    // on 2000 pixels gives 0.01 units for each pixel.
    perPixel = glm::distance(place, camera->ViewportToWorld({1, 0.5f, planeDistance_})) * 2 / pixels.x;
  }
  const float scale = scaleFactor_ * perPixel;
  if (object.LocalScale() != glm::vec3(scale)) object.SetLocalScale(glm::vec3(scale));
  if (object.Position() != place || object.Rotation() != rotation) object.SetPose(place, rotation);
  if (!camera) return SetPixelsToWorld(glm::mat4(1));
  const glm::mat4 fromPixels = glm::scale(glm::mat4(1), glm::vec3(1 / scaleFactor_)) *
                               glm::translate(glm::mat4(1), glm::vec3(pixels * -0.5f, 0));
  SetPixelsToWorld(object.LocalToWorld() * fromPixels);
}

void Canvas::SetPixelsToWorld(const glm::mat4& pixelsToWorld) {
  if (pixelsToWorld == pixelsToWorld_) return;
  pixelsToWorld_ = pixelsToWorld;
  worldToPixels_ = glm::inverse(pixelsToWorld);
}

PixelPlace Canvas::PlaceOf(const SceneObject& object) const {
  const Canvas& root = Root();
  const glm::mat4& place = object.LocalToWorld();
  if (root.mode_ == CanvasMode::Screen)
    return {glm::vec2(place[0]), glm::vec2(place[1]), glm::vec2(place[3])};
  const glm::mat4 onCanvas = root.worldToPixels_ * place;
  // What turns with its canvas stays where it is on it; only rounding moves it.
  const auto steady = [](const glm::vec4& v) { return glm::round(glm::vec2(v) * 256.0f) / 256.0f; };
  // Steps of 1/256 pixel: 10.0013 becomes 2560 / 256 = 10, so tiny errors don't make a graphic
  // look moved.
  return {steady(onCanvas[0]), steady(onCanvas[1]), steady(onCanvas[3])};
}

// ---- what it shows

void Canvas::LookThrough() {
  // Forces DrawAll next time; the pointers in changed_ are dropped as well, since their graphics
  // may be gone.
  isDue_ = isDrawn_ = false;
  items_.clear();
  changed_.clear();
  Around around;
  // Only groups strictly above; one on the canvas's own object is met in Collect. The walk ends at
  // a group that ignores its parents, after counting it.
  for (const SceneObject* above = Owner().Parent(); above; above = above->Parent()) {  // it may lie in groups
    const RectTransform* rect = RectTransform::Of(*above);
    if (!rect || !rect->group) continue;
    around.alpha *= rect->group->Alpha();
    around.catches &= rect->group->BlocksHits();
    if (rect->group->IgnoresParents()) break;
  }
  Collect(Owner(), around);
}

// The surroundings come as a copy, so what a group or mask changes holds further down but not for
// siblings. Parents are listed before children, so the list runs from back to front.
void Canvas::Collect(const SceneObject& object, Around around) {
  if (!object.ActiveSelf()) return;
  if (const RectTransform* rect = RectTransform::Of(object)) {
    if (rect->canvas && rect->canvas != this && rect->canvas->overridesSorting_) return;
    if (const CanvasGroup* group = rect->group) {
      if (group->IgnoresParents()) {
        around.alpha = 1;
        around.catches = true;
      }
      around.alpha *= group->Alpha();
      around.catches &= group->BlocksHits();
    }
    if (Graphic* graphic = rect->graphic) {
      graphic->drawnBy_ = this;
      // DrawChanged finds the item again by this number, which holds only until the next
      // LookThrough.
      graphic->number_ = items_.size();
      items_.push_back({graphic, around.clip, around.alpha, around.catches});
    }
    // Comes after the graphic, so the mask cuts the children but not the graphic on its own
    // object. Edges go to whole pixels, 10.4 to 10 and 10.5 to 11, and the radius replaces that of
    // an outer mask.
    if (const Mask* mask = rect->mask) {
      const glm::vec4 edges = EdgesOf(PlaceOf(object), mask->Opening());
      around.clip.edges = Cut(around.clip.edges, glm::floor(edges + 0.5f));
      around.clip.radius = mask->Radius() * ScaleFactor();
    }
  }
  for (const SceneObject* child : object.Children()) Collect(*child, around);
}

void Canvas::DrawItem(const Item& item) {
  Graphic& graphic = *item.graphic;
  graphic.isNoted_ = false;
  const float pixels = ScaleFactor();
  const PixelPlace place = PlaceOf(graphic.Owner());
  const glm::vec4 beyond = glm::vec4(-kBeyond, -kBeyond, kBeyond, kBeyond) * pixels;
  const glm::vec4 edges = EdgesOf(place, graphic.Rectangle().OwnRect()) + beyond;
  if (item.alpha <= 0 || Clip{Cut(edges, item.clip.edges), 0}.IsEmpty()) {
    graphic.drawing_.Clear();
    graphic.hasChanged_ = true;
    return;
  }
  Color tint = graphic.Overlay() * Color{1, 1, 1, item.alpha};
  if (const Material* material = graphic.GetMaterial()) tint = tint * material->GetColor();
  graphic.DrawFor({place, pixels, item.clip, tint, Pictures::Current().Generation()});
}

void Canvas::DrawAll() {
  isDrawn_ = true;
  changed_.clear();
  drawing_.Clear();
  for (Item& item : items_) {
    DrawItem(item);
    item.firstQuad = drawing_.quads.size();
    drawing_.Add(item.graphic->drawing_);
  }
}

/// Puts what has changed in place of what was there. If it needs more or less room, all are joined anew.
void Canvas::DrawChanged() {
  bool fits = true;
  for (const Graphic* graphic : std::exchange(changed_, {})) {
    const Item& item = items_[graphic->number_];
    const Drawing& now = graphic->drawing_;
    const std::size_t before = now.quads.size();
    DrawItem(item);
    // Copying in place works only with the same number of quads and no texture, since batches
    // store ends and textures. If 3 quads from 10 on became 4, the last would overwrite quad 13 of
    // the next graphic. After a misfit the remaining ones are still redrawn, ready for the joining
    // below.
    fits &= now.quads.size() == before && now.batches.size() <= 1 &&
            (now.batches.empty() || !now.batches[0].texture);
    if (fits) std::copy(now.quads.begin(), now.quads.end(), drawing_.quads.data() + item.firstQuad);
  }
  if (fits) return;
  drawing_.Clear();
  for (Item& item : items_) {
    item.firstQuad = drawing_.quads.size();
    drawing_.Add(item.graphic->drawing_);
  }
}

const Drawing& Canvas::GetDrawing() {
  Pictures& pictures = Pictures::Current();
  pictures.FreeUnseen();
  // The order matters: LookThrough clears isDrawn_, so DrawChanged runs only on a list that still
  // holds, and DrawAll steps in otherwise.
  if (isDue_) LookThrough();
  if (isDrawn_) DrawChanged();
  // A second time when all pictures were thrown away meanwhile.
  for (int attempt = 0; attempt < 2; ++attempt) {
    if (isDrawn_ && drawnGeneration_ == pictures.Generation()) break;
    // Kept from before drawing, so that pictures thrown away during DrawAll show up as a
    // difference in the next attempt.
    drawnGeneration_ = pictures.Generation();
    DrawAll();
  }
  return drawing_;
}

// ---- touches

std::optional<glm::vec2> Canvas::ToPixels(glm::vec2 screenPoint) const {
  const Canvas& root = Root();
  const Camera* camera = root.mode_ == CanvasMode::Screen ? nullptr : root.GetCamera();
  // Without a camera, Camera mode works like Screen mode, as it does in Fit; in the world there is
  // nothing to cast a ray from.
  if (!camera) return root.mode_ == CanvasMode::World ? std::nullopt : std::optional(screenPoint);
  const SceneObject& plane = root.Owner();
  const Ray ray = camera->ScreenRay(screenPoint);
  const auto distance = Plane::Through(plane.Position(), plane.Forward()).Hit(ray);
  if (!distance) return std::nullopt;
  return glm::vec2(root.worldToPixels_ * glm::vec4(ray.At(*distance), 1));
}

std::optional<glm::vec2> Canvas::ToLocal(glm::vec2 screenPoint, const SceneObject& object) const {
  const std::optional<glm::vec2> point = ToPixels(screenPoint);
  return point ? PlaceOf(object).Back(*point) : std::nullopt;
}

Graphic* Canvas::HitHere(glm::vec2 screenPoint) {
  const std::optional<glm::vec2> point = ToPixels(screenPoint);
  if (!point) return nullptr;
  if (isDue_) LookThrough();
  // From the last drawn to the first, so the topmost wins.
  for (auto item = items_.rbegin(); item != items_.rend(); ++item) {
    Graphic& graphic = *item->graphic;
    if (!item->catches || !graphic.hitTarget || !item->clip.Contains(*point)) continue;
    const std::optional<glm::vec2> own = PlaceOf(graphic.Owner()).Back(*point);
    const Rect rect = graphic.Rectangle().OwnRect();
    const glm::vec2 margin(graphic.hitMargin);
    const Rect caught = Rect::Between(rect.Position() - margin, rect.Max() + margin);
    if (own && caught.Contains(*own) && graphic.IsHit(*own)) return &graphic;
  }
  return nullptr;
}

Graphic* Canvas::HitAt(glm::vec2 screenPoint) {
  std::vector<Canvas*> order;
  for (Canvas* canvas : Static<Canvases>().all) {
    if (canvas->DrawsItself()) order.push_back(canvas);
  }
  const auto key = [](const Canvas* canvas) {
    const Canvas& root = canvas->Root();
    const Camera* camera = root.mode_ == CanvasMode::World ? root.GetCamera() : nullptr;
    const float distance = camera ? glm::dot(canvas->Owner().Position(), camera->Owner().Forward()) : 0;
    // Sorted upwards and then walked backwards: the modes give 0, -1 and -2, so Screen is asked
    // first and World last. Of two distances the nearer wins, as -5 is above -10; leaving out the
    // camera's position shifts all distances for one camera alike. Among equal keys the canvas
    // enabled last is asked first.
    return std::tuple(-static_cast<int>(root.mode_), canvas->sortingLayer_, canvas->sortingOrder_, -distance);
  };
  std::stable_sort(order.begin(), order.end(),
                   [&key](const Canvas* a, const Canvas* b) { return key(a) < key(b); });
  for (auto canvas = order.rbegin(); canvas != order.rend(); ++canvas) {
    if (Graphic* hit = (*canvas)->HitHere(screenPoint)) return hit;
  }
  return nullptr;
}

}  // namespace engine
