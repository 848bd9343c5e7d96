/*
 * Moves a content behind a viewport by changing its anchored position. Fingers and the wheel move
 * it at once; OnLate lets it run on or pulls it back in each frame, and measures its velocity
 * during a drag. Excess says how far the content stands wrong, and the bounds decide how much of
 * that is taken back after a move. Drag and wheel do not report anything themselves: OnLate calls
 * Tell, which raises the event only if the normalised position differs from the one told last.
 */
#include "engine/canvas/ScrollRect.h"

#include <algorithm>
#include <cmath>
#include <glm/common.hpp>

#include "engine/base/Numbers.h"
#include "engine/canvas/Canvas.h"
#include "engine/reflect/Describe.h"
#include "engine/time/FrameTime.h"

namespace engine {

DESCRIBE(ScrollRect) {
  type.Field<&ScrollRect::content>("content");
  type.Field<&ScrollRect::viewport>("viewport");
  type.Field<&ScrollRect::horizontal>("horizontal");
  type.Field<&ScrollRect::vertical>("vertical");
  type.Field<&ScrollRect::bounds>("bounds");
  type.Field<&ScrollRect::elasticity>("elasticity");
  type.Field<&ScrollRect::inertia>("inertia");
  type.Field<&ScrollRect::decelerationRate>("decelerationRate");
  type.Field<&ScrollRect::wheelStep>("wheelStep");
  type.Field<&ScrollRect::onValueChanged>("onValueChanged");
  using Scroll = ScrollRect;
  type.Property<&Scroll::NormalizedPosition, &Scroll::SetNormalizedPosition>("normalizedPosition");
  type.Property<&Scroll::HorizontalNormalizedPosition, &Scroll::SetHorizontalNormalizedPosition>(
      "horizontalNormalizedPosition");
  type.Property<&Scroll::VerticalNormalizedPosition, &Scroll::SetVerticalNormalizedPosition>(
      "verticalNormalizedPosition");
}

namespace {

constexpr float kAtRest = 1;      // units in a second
constexpr float kFollowing = 10;  // how quickly the velocity becomes that of the finger

/// Pulled over its end, the content follows less and less.
float Rubber(float over, float size) {
  // Comes near to size but never reaches it: 100 over in a viewport of 100 shows as about 35. The
  // sign of over is kept, and a viewport without size gives 0 instead of a division by zero.
  return size > 0 ? (1 - 1 / (std::abs(over) * 0.55f / size + 1)) * size * (over < 0 ? -1.0f : 1.0f) : 0;
}

}  // namespace

RectTransform& ScrollRect::Viewport() const { return viewport ? *viewport : RectTransform::Need(Owner()); }

// Needs a content; the callers check that. The corners go through the world, so a scale on the
// content counts too.
Rect ScrollRect::Seen() const {
  const SceneObject& view = Viewport().Owner();
  const Rect own = content->OwnRect();
  const glm::vec2 a(view.ToLocal(content->Owner().ToWorld({own.Position(), 0})));
  const glm::vec2 b(view.ToLocal(content->Owner().ToWorld({own.Max(), 0})));
  return Rect::Between(a, b);
}

// Moving the content by the negative of this puts it right. In a view from 0 to 100, a content
// from 20 to 320 gives 20, one from -250 to 50 gives -50, and one from -50 to 250 gives 0. An axis
// that may not move gives 0 as well.
glm::vec2 ScrollRect::Excess() const {
  if (!content || bounds == ScrollBounds::Free) return glm::vec2(0);
  const Rect view = Viewport().OwnRect(), seen = Seen();
  glm::vec2 excess(0);
  for (int axis = 0; axis < 2; ++axis) {
    if (!Moves(axis)) continue;
    const float before = seen.Position()[axis] - view.Position()[axis],
                after = seen.Max()[axis] - view.Max()[axis];
    if (seen.Size()[axis] <= view.Size()[axis]) {  // it all fits: it stays at the left or at the top
      excess[axis] = axis == 0 ? before : after;
    } else {
      excess[axis] = before > 0 ? before : std::min(after, 0.0f);
    }
  }
  return excess;
}

void ScrollRect::MoveBy(glm::vec2 way) {
  if (way != glm::vec2(0)) content->SetAnchoredPosition(content->AnchoredPosition() + way);
}

glm::vec2 ScrollRect::NormalizedPosition() const {
  if (!content) return glm::vec2(0);
  const Rect view = Viewport().OwnRect(), seen = Seen();
  glm::vec2 position(0);
  for (int axis = 0; axis < 2; ++axis) {
    const float room = seen.Size()[axis] - view.Size()[axis],
                before = view.Position()[axis] - seen.Position()[axis];
    // A content from -50 to 250 in a view from 0 to 100 has 200 to spare and gives 0.25. Without
    // room there is nothing to divide by: vertically it counts as the top, horizontally as the
    // left, unless the content begins left of the view.
    position[axis] = room > 0.01f ? before / room : before > 0.01f || axis == 1 ? 1.0f : 0.0f;
  }
  return position;
}

// The inverse of NormalizedPosition: 0.25 with 200 to spare puts the content's start 50 before the
// view's. Values outside 0 to 1 are not clamped, and an axis without room stays.
void ScrollRect::SetNormalizedPosition(glm::vec2 position) {
  if (!content) return;
  const Rect view = Viewport().OwnRect(), seen = Seen();
  const glm::vec2 room = glm::max(seen.Size() - view.Size(), glm::vec2(0));
  glm::vec2 way(0);
  for (int axis = 0; axis < 2; ++axis) {
    // What is not a number leaves the content where it is.
    const float wanted = view.Position()[axis] - room[axis] * position[axis];
    if (std::isfinite(wanted) && room[axis] > 0) way[axis] = wanted - seen.Position()[axis];
  }
  MoveBy(way);
  // Otherwise a jump during a drag would be taken for speed of the finger in the next OnLate.
  lastPosition_ = content->AnchoredPosition();
  Tell();
}

void ScrollRect::Tell() {
  const glm::vec2 position = NormalizedPosition();
  if (glm::all(glm::lessThan(glm::abs(position - told_), glm::vec2(1e-5f)))) return;
  // Noted before the call, so a listener that sets the position again is compared with the new
  // value.
  told_ = position;
  onValueChanged(position);
}

void ScrollRect::OnEnable() {
  if (!content) return;
  lastPosition_ = content->AnchoredPosition();
  // Enabling is not a change, so the present position counts as told.
  told_ = NormalizedPosition();
}

void ScrollRect::OnDisable() {
  isDragged_ = false;
  StopMovement();
}

// ---- fingers

void ScrollRect::OnMayDrag(const PointerEvent& /*event*/) { StopMovement(); }

void ScrollRect::OnBeginDrag(const PointerEvent& event) {
  const Canvas* canvas = Canvas::Of(Owner());
  const auto point = canvas ? canvas->ToLocal(event.position, Viewport().Owner()) : std::nullopt;
  if (!content || !point) return;
  isDragged_ = true;
  dragStart_ = *point;
  contentStart_ = content->AnchoredPosition();
}

void ScrollRect::OnDrag(const PointerEvent& event) {
  const Canvas* canvas = Canvas::Of(Owner());
  const auto point = canvas ? canvas->ToLocal(event.position, Viewport().Owner()) : std::nullopt;
  if (!isDragged_ || !content || !point) return;
  // Counted from the start of the drag each time, not from the last event; otherwise the
  // corrections below would add up from event to event.
  glm::vec2 place = contentStart_;
  for (int axis = 0; axis < 2; ++axis) {
    if (Moves(axis)) place[axis] += (*point)[axis] - dragStart_[axis];
  }
  content->SetAnchoredPosition(place);
  const glm::vec2 excess = Excess(), size = Viewport().Size();
  if (bounds == ScrollBounds::Hard) MoveBy(-excess);
  // The content now stands where the finger would have it without resistance. This takes back the
  // whole excess and gives the softened one: from 100 over to about 35, for a viewport of 100.
  if (bounds == ScrollBounds::Elastic)
    MoveBy(glm::vec2(Rubber(excess.x, size.x), Rubber(excess.y, size.y)) - excess);
}

void ScrollRect::OnEndDrag(const PointerEvent& /*event*/) { isDragged_ = false; }

void ScrollRect::OnScroll(const PointerEvent& event) {
  if (!content) return;
  glm::vec2 way = -event.scroll * wheelStep;
  // Where only sideways movement is allowed, an upright wheel turns it: a step of -1 with 90 units
  // gives 90 upwards, which becomes 90 to the left.
  if (!vertical) way.x = event.scroll.x != 0 ? way.x : -way.y;
  MoveBy({horizontal ? way.x : 0, vertical ? way.y : 0});
  // The wheel stops at the ends even with elastic bounds; only a drag pulls beyond them.
  if (bounds != ScrollBounds::Free) MoveBy(-Excess());
  StopMovement();
}

/// Goes on by itself, comes back from over the ends, and tells what has moved.
void ScrollRect::OnLate() {
  const float seconds = Time().realDelta;
  // Without time passed the velocity below would be a division by zero.
  if (!content || seconds <= 0) return;
  if (isDragged_) {
    const glm::vec2 now = (content->AnchoredPosition() - lastPosition_) / seconds;
    // Blended, so that one uneven frame counts little: at 0.02 seconds the new value has a weight
    // of 0.2.
    velocity = inertia ? glm::mix(velocity, now, Clamp01(seconds * kFollowing)) : glm::vec2(0);
  } else {
    const glm::vec2 excess = Excess();
    glm::vec2 way(0);
    for (int axis = 0; axis < 2; ++axis) {
      if (bounds == ScrollBounds::Elastic && std::abs(excess[axis]) > 0.01f) {
        // With elasticity 0.1 about 5 percent of the excess is left after 0.1 seconds. This curve
        // never quite arrives, so the last half unit is done at once.
        const float rest =
            std::abs(excess[axis]) < 0.5f ? 0 : std::exp(-seconds * 3 / std::max(elasticity, 0.001f));
        way[axis] = -excess[axis] * (1 - rest);
        velocity[axis] = 0;
      } else if (inertia) {
        // The power makes the slowing independent of the frame rate: two half seconds leave as
        // much as one whole.
        velocity[axis] *= std::pow(decelerationRate, seconds);
        if (std::abs(velocity[axis]) < kAtRest) velocity[axis] = 0;
        way[axis] = velocity[axis] * seconds;
      } else {
        velocity[axis] = 0;
      }
    }
    MoveBy(way);
    if (bounds == ScrollBounds::Hard) MoveBy(-Excess());
  }
  // Taken after all corrections, so the next frame measures from where the content really ended
  // up.
  lastPosition_ = content->AnchoredPosition();
  Tell();
}

}  // namespace engine
