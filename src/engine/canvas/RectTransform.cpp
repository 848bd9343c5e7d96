/*
 * Works out a rectangle from its parent's rectangle, its anchors, pivot and size delta, and writes
 * the result into its object's local position. Setters change one value and call Place, which
 * hands a changed size or corner on to the children already placed. Readers of the rectangle go
 * through Settle first, which places it only if that never happened or the parent is another one.
 * place_ is the position written last; whatever the object has moved away from it counts as part
 * of the anchored position. Each value may have a second version, in force only while the screen
 * is wide.
 */
#include "engine/canvas/RectTransform.h"

#include <glm/common.hpp>

#include "engine/canvas/Graphic.h"
#include "engine/canvas/Layout.h"
#include "engine/canvas/Mask.h"
#include "engine/platform/Screen.h"
#include "engine/reflect/Describe.h"
#include "engine/scene/SceneObject.h"

namespace engine {

DESCRIBE(WidePlacement) {
  type.Field<&WidePlacement::anchorMin>("anchorMin");
  type.Field<&WidePlacement::anchorMax>("anchorMax");
  type.Field<&WidePlacement::pivot>("pivot");
  type.Field<&WidePlacement::anchoredPosition>("anchoredPosition");
  type.Field<&WidePlacement::sizeDelta>("sizeDelta");
}

DESCRIBE(RectTransform) {
  // What files say holds for screens that are not wide.
  using Rect = RectTransform;
  // These reach the ordinary fields directly. The public getters would give the wide value on a
  // wide screen, and saving would then write it over the ordinary one.
  type.Property<&Rect::Stored<&Rect::anchorMin_>, &Rect::Store<&Rect::anchorMin_>>("anchorMin").Stored();
  type.Property<&Rect::Stored<&Rect::anchorMax_>, &Rect::Store<&Rect::anchorMax_>>("anchorMax").Stored();
  type.Property<&Rect::Stored<&Rect::pivot_>, &Rect::Store<&Rect::pivot_>>("pivot").Stored();
  type.Property<&Rect::Stored<&Rect::sizeDelta_>, &Rect::Store<&Rect::sizeDelta_>>("sizeDelta").Stored();
  type.Property<&Rect::StoredPosition, &Rect::StorePosition>("anchoredPosition").Stored();
  type.Property<&Rect::Wide, &Rect::SetWide>("wide").Stored();
  type.Property<&Rect::Size>("Size");
}

bool RectTransform::IsWide() { return Screen::Current().width > Screen::Current().height; }

RectTransform* RectTransform::Of(const SceneObject& object) { return object.Get<RectTransform>(); }

RectTransform& RectTransform::Need(SceneObject& object) {
  RectTransform* rect = Of(object);
  return rect ? *rect : *object.Add<RectTransform>();
}

RectTransform* RectTransform::Parent() const {
  const SceneObject* parent = Owner().Parent();
  return parent ? Of(*parent) : nullptr;
}

// ---- values

void RectTransform::Set(glm::vec2& own, std::optional<glm::vec2>& wide, glm::vec2 value) {
  // A wide value is written only if there already is one and the screen is wide; otherwise the
  // ordinary value changes.
  glm::vec2& now = wide && IsWide() ? *wide : own;
  if (now == value) return;
  now = value;
  if (isPlaced_) Place();
}

// With place_ at (10, 0) and the object now at (15, 0) this is (5, 0). Before the first placement
// place_ means nothing, so nothing counts as moved.
glm::vec2 RectTransform::Moved() const {
  return isPlaced_ ? glm::vec2(Owner().LocalPosition()) - place_ : glm::vec2(0);
}

glm::vec2 RectTransform::AnchoredPosition() const {
  return Now(anchoredPosition_, wide_.anchoredPosition) + Moved();
}

void RectTransform::SetAnchoredPosition(glm::vec2 position) {
  // Place adds the movement to the stored value again, so it is taken off here: moved by 5 and set
  // to 20, it stores 15, and Place makes that 20.
  Set(anchoredPosition_, wide_.anchoredPosition, position - Moved());
}

glm::vec2 RectTransform::StoredPosition() const {
  // While a wide position is in force, movement of the object belongs to that one, so the ordinary
  // one is given without it.
  return wide_.anchoredPosition && IsWide() ? anchoredPosition_ : AnchoredPosition();
}

void RectTransform::StorePosition(glm::vec2 position) {
  if (wide_.anchoredPosition && IsWide()) {
    anchoredPosition_ = position;
  } else {
    SetAnchoredPosition(position);
  }
}

void RectTransform::SetOffsetMin(glm::vec2 offset) {
  const glm::vec2 change = offset - OffsetMin();
  // The upper right corner must stay. With pivot 0.5, size 100 and position 0, the lower offset is
  // -50; setting it to -30 gives position 10 and size 80, so the upper offset is still 50.
  SetAnchoredPosition(AnchoredPosition() + change * (1.0f - Pivot()));
  SetSizeDelta(SizeDelta() - change);
}

void RectTransform::SetOffsetMax(glm::vec2 offset) {
  const glm::vec2 change = offset - OffsetMax();
  SetAnchoredPosition(AnchoredPosition() + change * Pivot());
  SetSizeDelta(SizeDelta() + change);
}

void RectTransform::SetWide(const WidePlacement& wide) {
  wide_ = wide;
  if (isPlaced_) Place();
}

void RectTransform::SetSize(int axis, float size) {
  glm::vec2 delta = SizeDelta();
  // Only the difference goes into the size delta, so the share that comes from the anchors stays:
  // 380 wide with a delta of -20, set to 300, gives -100.
  delta[axis] += size - Size()[axis];
  SetSizeDelta(delta);
}

void RectTransform::PutAt(int axis, float distance, float size) {
  glm::vec2 anchorMin = AnchorMin(), anchorMax = AnchorMax(), delta = SizeDelta(),
            position = AnchoredPosition();
  const float pivot = Pivot()[axis];
  // Both anchors meet at the left or top edge, so the size delta along this axis is the whole
  // size. Heights count upwards, hence the minus below: distance 10, size 40 and pivot 0.5 give
  // -30, and the top edge lies at -10.
  anchorMin[axis] = anchorMax[axis] = axis == 0 ? 0 : 1;
  delta[axis] = size;
  position[axis] = axis == 0 ? distance + size * pivot : -distance - size * (1 - pivot);
  if (anchorMin != AnchorMin()) SetAnchorMin(anchorMin);
  if (anchorMax != AnchorMax()) SetAnchorMax(anchorMax);
  SetSizeDelta(delta);
  SetAnchoredPosition(position);
}

void RectTransform::Fill() {
  SetAnchorMin({0, 0});
  SetAnchorMax({1, 1});
  SetOffsetMin({0, 0});
  SetOffsetMax({0, 0});
}

// ---- the rectangle

glm::vec2 RectTransform::Size() const {
  Settle();
  return size_;
}

Rect RectTransform::OwnRect() const {
  Settle();
  return {corner_.x, corner_.y, size_.x, size_.y};
}

std::array<glm::vec3, 4> RectTransform::LocalCorners() const {
  const Rect r = OwnRect();
  return {glm::vec3(r.x, r.y, 0), {r.x, r.yMax(), 0}, {r.xMax(), r.yMax(), 0}, {r.xMax(), r.y, 0}};
}

std::array<glm::vec3, 4> RectTransform::WorldCorners() const {
  std::array<glm::vec3, 4> corners = LocalCorners();
  for (glm::vec3& corner : corners) corner = Owner().ToWorld(corner);
  return corners;
}

/// Brings the rectangle up to date where nobody did: its object sleeps, or has a new parent.
void RectTransform::Settle() const {
  if (isPlaced_ && placedUnder_ == Owner().Parent()) return;
  const_cast<RectTransform*>(this)->Place();
}

/// Under a new parent: whether the object was to stay where it was. If not, it keeps its place between the
/// anchors.
bool RectTransform::StaysInPlace() const {
  // A local position that differs from place_ was given to the object on purpose and is kept. If
  // it is unchanged, the object still stands where it stood only when both parents have the same
  // matrix.
  const SceneObject *before = placedUnder_.Get(), *now = Owner().Parent();
  return Moved() != glm::vec2(0) || (before && now && before->LocalToWorld() == now->LocalToWorld());
}

void RectTransform::Place() {
  const RectTransform* parent = Parent();
  // Size() settles the parent, so it must come before corner_ is read; the other way round the
  // corner could be an old one.
  const glm::vec2 room = parent ? parent->Size() : glm::vec2(0),
                  from = parent ? parent->corner_ : glm::vec2(0);
  const glm::vec2 anchorMin = AnchorMin(), anchorMax = AnchorMax(), pivot = Pivot();
  // The pivot also chooses the point between the anchors: in a parent 400 wide whose corner is at
  // -200, anchors 0.25 and 0.75 with pivot 0.5 give 0.
  const glm::vec2 anchor = from + room * glm::mix(anchorMin, anchorMax, pivot);
  glm::vec2& position = wide_.anchoredPosition && IsWide() ? *wide_.anchoredPosition : anchoredPosition_;
  // If no case below applies, the anchored position stays and the object goes to it. That is so at
  // a first placement under a parent, and under a new parent when the object need not stay in
  // place.
  if (!isPlaced_ && !parent && position == glm::vec2(0)) {
    position = glm::vec2(Owner().LocalPosition());  // in the world, the object itself says where it is
  } else if (isPlaced_ && placedUnder_ == Owner().Parent()) {
    position += Moved();
  } else if (isPlaced_ && StaysInPlace()) {
    position = glm::vec2(Owner().LocalPosition()) - anchor;
  }
  // These must be set before the children are placed: they ask this rectangle for its size, and
  // Settle would otherwise start Place again. Until place_ is renewed, the movement just added to
  // the position would count twice.
  isPlaced_ = true;
  placedUnder_ = Owner().Parent();
  place_ = anchor + position;
  if (glm::vec2(Owner().LocalPosition()) != place_)
    Owner().SetLocalPosition({place_, Owner().LocalPosition().z});

  const glm::vec2 size = room * (anchorMax - anchorMin) + SizeDelta(), corner = -pivot * size;
  // Children depend on size and corner alone, in this object's own space. If only the position has
  // changed, they go along with the object and nothing more is due.
  if (size == size_ && corner == corner_) return;
  const glm::vec2 before = std::exchange(size_, size);
  corner_ = corner;
  for (const SceneObject* child : Owner().Children()) {
    RectTransform* rect = Of(*child);
    // Children not yet placed are left out; their own Settle does it when they are first needed.
    if (rect && rect->isPlaced_) rect->Place();
  }
  if (graphic) graphic->Changed();
  if (mask) mask->OnMoved();
  // A new pivot can move the corner and leave the size, which concerns neither layout nor
  // listeners.
  if (size == before) return;
  for (int axis = 0; axis < 2; ++axis) {
    if (size[axis] != before[axis]) Layout::NoteSize(*this, axis);
  }
  // Comes last, so that listeners find this rectangle and its placed children up to date.
  SizeChanged();
}

/// The same for all below it: the screen has another shape.
void RectTransform::PlaceAll() {
  Place();
  Layout::Mark(*this);  // cells may have other sizes there
  // Place stops where size and corner stay the same, but a child may have wide values of its own,
  // so this goes down regardless.
  for (const SceneObject* child : Owner().Children()) {
    RectTransform* rect = Of(*child);
    if (rect && rect->isPlaced_) rect->PlaceAll();
  }
}

void RectTransform::OnEnable() {
  Settle();
  Layout::Mark(*this);
}

void RectTransform::OnDisable() {
  if (RectTransform* parent = Parent()) Layout::Mark(*parent);
}

void RectTransform::OnHierarchyChanged() {
  Settle();
  Layout::Mark(*this);
}

}  // namespace engine
