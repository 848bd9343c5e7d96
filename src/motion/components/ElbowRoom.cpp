#include "motion/components/ElbowRoom.h"

#include <algorithm>
#include <unordered_map>
#include <vector>

#include "engine/base/Vectors.h"
#include "engine/object/Static.h"
#include "engine/reflect/Describe.h"
#include "engine/time/FrameTime.h"
#include "motion/SimpleMover.h"

using ElbrinExtra::Pathing::SimpleMover;

DESCRIBE(ElbowRoom) { type.Field<&ElbowRoom::radius>("radius"); }

namespace {

constexpr float kLookAhead = 0.7f;  // seconds
constexpr float kFarthest = 1.2f;   // beside his way
constexpr float kStep = 0.2f;       // between the places there that he considers
constexpr float kSidewards = 3;     // times as quickly as he walks
constexpr float kJump = 1;          // whoever moves farther in a frame was put there

struct Room {
  glm::vec3 place, velocity;
  float radius;
};

/// Who walks, and what stands there. There are many more trees than people, so these are found by their
/// place.
class Everybody {
 public:
  std::vector<engine::Ref<const ElbowRoom>> walking;

  void Add(const ElbowRoom& one) {
    standing_.emplace_back(&one);
    isSorted_ = false;
  }
  void Remove(const ElbowRoom& one) {
    if (std::erase(standing_, &one) > 0) isSorted_ = false;
    std::erase(walking, &one);
  }
  /// All that stand within reach, and some farther away.
  template <class F> void FindStanding(glm::vec3 place, float reach, F found) {
    if (!isSorted_) Sort();
    const glm::ivec2 first = CellOf(place - reach - widest_), last = CellOf(place + reach + widest_);
    for (int x = first.x; x <= last.x; ++x) {
      for (int z = first.y; z <= last.y; ++z) {
        const auto cell = cells_.find(KeyOf({x, z}));
        if (cell != cells_.end()) std::for_each(cell->second.begin(), cell->second.end(), found);
      }
    }
  }

 private:
  static constexpr float kCell = 6;  // as far as most of them look

  static glm::ivec2 CellOf(glm::vec3 place) { return glm::floor(glm::vec2(place.x, place.z) / kCell); }
  static std::int64_t KeyOf(glm::ivec2 cell) {
    return std::int64_t{cell.x} << 32 | static_cast<std::uint32_t>(cell.y);
  }
  void Sort() {
    isSorted_ = true;
    widest_ = 0;
    cells_.clear();
    for (const auto& one : standing_) {
      if (!one) continue;
      const glm::vec3 place = one->Owner().Position();
      cells_[KeyOf(CellOf(place))].push_back({place, glm::vec3(0), one->radius});
      widest_ = std::max(widest_, one->radius);
    }
  }

  std::vector<engine::Ref<const ElbowRoom>> standing_;
  std::unordered_map<std::int64_t, std::vector<Room>> cells_;
  float widest_ = 0;
  bool isSorted_ = true;
};
Everybody& Everyone() { return engine::Static<Everybody>(); }

/// How deep two would get into each other within some seconds.
float Overlap(const Room& one, const Room& other, float ahead) {
  const glm::vec3 between = other.place - one.place, drift = other.velocity - one.velocity;
  const float fastest = glm::dot(drift, drift);
  const float soon = fastest > 0 ? std::clamp(-glm::dot(between, drift) / fastest, 0.0f, ahead) : 0;
  return std::max(0.0f, one.radius + other.radius - glm::length(between + drift * soon));
}

}  // namespace

void ElbowRoom::OnWake() {
  mover_ = Owner().GetInParents<SimpleMover>(true);
  home_ = Owner().LocalPosition();
  if (!mover_) SkipLate();
}

void ElbowRoom::OnEnable() {
  if (!mover_) {
    Everyone().Add(*this);
    return;
  }
  Everyone().walking.emplace_back(this);
  place_ = mover_->Owner().Position();
  velocity_ = aside_ = glm::vec3(0);
}

void ElbowRoom::OnDisable() {
  Everyone().Remove(*this);
  if (mover_) Owner().SetLocalPosition(home_);
}

void ElbowRoom::OnLate() {
  if (!mover_) return;
  const float seconds = engine::Time().delta;
  const glm::vec3 step = mover_->Owner().Position() - place_;
  place_ += step;
  if (seconds <= 0) return;
  velocity_ = glm::length(step) < kJump ? step / seconds : glm::vec3(0);
  const float speed = glm::length(velocity_);
  const glm::vec3 wanted = speed > 0 ? FindPlace(speed) : glm::vec3(0);
  if (wanted == aside_) return;
  const glm::vec3 change = wanted - aside_;
  const float most = kSidewards * std::max(speed, 1.0f) * seconds;
  aside_ = glm::length(change) > most ? aside_ + engine::Normalized(change) * most : wanted;
  Owner().SetLocalPosition(home_ + mover_->Owner().VectorToLocal(aside_));
}

/// Of all places beside his way the one where he passes the others best, and does not leave his way for
/// nothing.
glm::vec3 ElbowRoom::FindPlace(float speed) const {
  // He stands where his way ends, and passes nobody behind that.
  const float left = std::max(0.0f, mover_->CurrentLength() - mover_->CurrentDistance());
  const float ahead = std::min(kLookAhead, left / speed);
  static std::vector<Room> near;  // keeps its memory
  near.clear();
  const float reach = kFarthest + radius;
  const auto note = [&](const Room& other) {
    const float both = reach + other.radius + glm::length(other.velocity - velocity_) * ahead;
    if (glm::distance(other.place, place_) < both) near.push_back(other);
  };
  Everyone().FindStanding(place_, reach + speed * ahead, note);
  for (const auto& other : Everyone().walking) {
    if (other && other.Get() != this) note({other->place_ + other->aside_, other->velocity_, other->radius});
  }
  if (near.empty()) return glm::vec3(0);

  const auto cost = [&](glm::vec3 aside) {
    float sum = 0.01f * glm::length(aside) + 0.02f * glm::distance(aside, aside_);
    for (const Room& other : near) {
      const float depth = Overlap({place_ + aside, velocity_, radius}, other, ahead);
      sum += 5 * depth * depth;
    }
    return sum;
  };
  const glm::vec3 right = engine::Normalized(glm::cross(engine::kUp, velocity_));
  glm::vec3 best(0);
  float least = cost(best);
  for (float far = kStep; far <= std::min(kFarthest, left); far += kStep) {
    for (const float side : {far, -far}) {  // who meet face to face both keep to the right
      const float found = cost(right * side);
      if (found >= least) continue;
      least = found;
      best = right * side;
    }
  }
  return best;
}
