/*
 * Finds in each physics step which flat colliders overlap, and tells both of a pair when they
 * begin or cease to touch. Enabling puts a collider on the list of the one Flatland, whose Step
 * compares the outlines of those on different objects and sets the result against the pairs of the
 * step before. Collision2D::Of uses the same outline functions to work out contact points and a
 * normal on demand, apart from that list.
 */
#include "engine/physics/Collider2D.h"

#include <algorithm>
#include <glm/geometric.hpp>

#include "engine/object/Static.h"
#include "engine/reflect/Describe.h"
#include "engine/scene/Runtime.h"
#include "engine/scene/SceneObject.h"

namespace engine {

DESCRIBE(Collider2D) { type.Field<&Collider2D::isTrigger>("isTrigger"); }
DESCRIBE(ContactPoint2D) {
  type.Field<&ContactPoint2D::point>("point");
  type.Field<&ContactPoint2D::normal>("normal");
}
DESCRIBE(Collision2D) {
  type.Field<&Collision2D::collider>("collider");
  type.Field<&Collision2D::contacts>("contacts");
}

Collision2D::operator Value() const {
  Value value;
  detail::kAccess<Collision2D>.Read(this, value);
  return value;
}

// ---- how two of them meet

namespace {

using Outline = std::vector<glm::vec2>;

float Cross(glm::vec2 a, glm::vec2 b) { return a.x * b.y - a.y * b.x; }

/// Counterclockwise, also for what is mirrored.
Outline OutlineOf(const Collider2D& collider) {
  Outline outline = collider.Outline();
  float area = 0;
  // Twice the signed area; below zero the corners run clockwise and must be turned round, since
  // ForEachSide takes the right hand of each side as outside.
  for (std::size_t i = 0; i < outline.size(); ++i)
    area += Cross(outline[i], outline[(i + 1) % outline.size()]);
  if (area < 0) std::ranges::reverse(outline);
  return outline;
}

/// Calls with each side: where it begins, and the direction that leads out there.
template <class F> void ForEachSide(const Outline& outline, F&& call) {
  for (std::size_t i = 0; i < outline.size(); ++i) {
    const glm::vec2 way = outline[(i + 1) % outline.size()] - outline[i];
    // A bottom side running along (1, 0) gives (0, -1), which is down and out. Sides without
    // length have no direction and are skipped.
    if (glm::dot(way, way) > 0) call(outline[i], glm::normalize(glm::vec2(way.y, -way.x)));
  }
}

/// What both of them cover: one side after the other cuts off what lies outside.
Outline Shared(Outline one, const Outline& other) {
  ForEachSide(other, [&one](glm::vec2 from, glm::vec2 out) {
    Outline rest;
    for (std::size_t i = 0; i < one.size(); ++i) {
      const glm::vec2 a = one[i], b = one[(i + 1) % one.size()];
      const float outA = glm::dot(a - from, out), outB = glm::dot(b - from, out);
      // A corner on the line itself stays, so outlines that only touch still share something. A
      // crossing is added only for strictly different signs, or that corner would come twice: with
      // outA = -1 and outB = 3 it lies a quarter of the way to b.
      if (outA <= 0) rest.push_back(a);
      if ((outA < 0 && outB > 0) || (outA > 0 && outB < 0))
        rest.push_back(a + (b - a) * (outA / (outA - outB)));
    }
    one = std::move(rest);
  });
  return one;
}

/// Through which side of either the way out is shortest.
glm::vec2 WayOut(const Outline& own, const Outline& other) {
  float least = INFINITY;
  glm::vec2 way(0);
  const auto look = [&](const Outline& sides, const Outline& points, float sign) {
    ForEachSide(sides, [&](glm::vec2 from, glm::vec2 out) {
      float depth = 0;
      // How far the points reach in behind this side; moving them that far along out sets them
      // free. If own begins at x = 0.3 and the other ends at 0.5, that side gives 0.2.
      for (const glm::vec2 point : points) depth = std::max(depth, glm::dot(from - point, out));
      if (depth >= least) return;
      least = depth;
      way = out * sign;
    });
  };
  look(other, own, 1);
  // Through its own side it is the other that would move out, so own goes the opposite way.
  look(own, other, -1);
  return way;
}

}  // namespace

Collision2D Collision2D::Of(const Collider2D& own, Collider2D& other) {
  Collision2D collision{&other, {}};
  const Outline mine = OutlineOf(own), theirs = OutlineOf(other);
  const glm::vec2 normal = WayOut(mine, theirs);
  for (const glm::vec2 point : Shared(mine, theirs)) collision.contacts.push_back({point, normal});
  return collision;
}

// ---- who meets whom

namespace {

class Flatland : public Object {
 public:
  static Flatland& Current() { return Static<Flatland>(); }
  Flatland() { Runtime::Current().Physics.Add<&Flatland::Step>(this); }

  void Enter(Collider2D& collider) { colliders_.push_back(&collider); }
  void Leave(Collider2D& collider) {
    std::erase(colliders_, &collider);
    // Pairs are taken out of touching_ before anyone is told, since a handler may switch off
    // further colliders and come back in here.
    Pairs left;
    std::erase_if(touching_, [&](const Pair& pair) {
      if (pair.first != &collider && pair.second != &collider) return false;
      left.push_back(pair);
      return true;
    });
    for (const Pair& pair : left) Tell(pair, &Collider2D::TriggerLeft, &Collider2D::CollisionLeft);
  }

 private:
  using Pair = std::pair<Ref<Collider2D>, Ref<Collider2D>>;
  using Pairs = std::vector<Pair>;
  using Happening = Event<Collider2D*> Collider2D::*;

  static bool Has(const Pairs& pairs, const Pair& pair) {
    return std::ranges::find(pairs, pair) != pairs.end();
  }

  static void Tell(const Pair& pair, Happening ofTrigger, Happening ofOthers) {
    const auto& [a, b] = pair;
    if (!a || !b) return;
    const Happening happening = a->isTrigger || b->isTrigger ? ofTrigger : ofOthers;
    (a.Get()->*happening)(b.Get());
    // The first handler may have destroyed one of the two.
    if (a && b) (b.Get()->*happening)(a.Get());
  }

  void Step() {
    Pairs now;
    for (std::size_t i = 0; i < colliders_.size(); ++i) {
      for (std::size_t j = i + 1; j < colliders_.size(); ++j) {
        Collider2D &a = *colliders_[i], &b = *colliders_[j];
        if (&a.Owner() != &b.Owner() && !Shared(OutlineOf(a), OutlineOf(b)).empty()) now.emplace_back(&a, &b);
      }
    }
    // Stored before anyone is told; the loops below run over local copies, so handlers that change
    // the lists do not disturb them.
    const Pairs before = std::exchange(touching_, now);
    for (const Pair& pair : before) {
      if (!Has(now, pair)) Tell(pair, &Collider2D::TriggerLeft, &Collider2D::CollisionLeft);
    }
    for (const Pair& pair : now) {
      const bool isNew =
          !Has(before, pair) && Has(touching_, pair);  // whoever heard of another may have ended it
      if (isNew) Tell(pair, &Collider2D::TriggerEntered, &Collider2D::CollisionEntered);
    }
  }

  std::vector<Collider2D*> colliders_;
  Pairs touching_;
};

}  // namespace

void Collider2D::OnEnable() { Flatland::Current().Enter(*this); }
void Collider2D::OnDisable() { Flatland::Current().Leave(*this); }

}  // namespace engine
