#include "motion/components/ElbowRoom.h"

#include <algorithm>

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

struct Everybody {
  std::vector<engine::Ref<ElbowRoom>> all;
};
auto& Everyone() { return engine::Static<Everybody>().all; }

}  // namespace

void ElbowRoom::OnWake() {
  mover_ = Owner().GetInParents<SimpleMover>(true);
  home_ = Owner().LocalPosition();
}

void ElbowRoom::OnEnable() {
  Everyone().emplace_back(this);
  place_ = Place();
  velocity_ = aside_ = glm::vec3(0);
}

void ElbowRoom::OnDisable() {
  std::erase(Everyone(), this);
  if (mover_) Owner().SetLocalPosition(home_);
}

glm::vec3 ElbowRoom::Place() const { return mover_ ? mover_->Owner().Position() : Owner().Position(); }

void ElbowRoom::OnLate() {
  const float seconds = engine::Time().delta;
  const glm::vec3 step = Place() - place_;
  place_ += step;
  if (!mover_ || seconds <= 0) return;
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
  static std::vector<const ElbowRoom*> near;  // keeps its memory
  near.clear();
  for (const auto& other : Everyone()) {
    if (!other || other.Get() == this) continue;
    const float reach =
        kFarthest + radius + other->radius + glm::length(other->velocity_ - velocity_) * ahead;
    if (glm::distance(other->place_, place_) < reach) near.push_back(other.Get());
  }
  if (near.empty()) return glm::vec3(0);

  const auto cost = [&](glm::vec3 aside) {
    float sum = 0.01f * glm::length(aside) + 0.02f * glm::distance(aside, aside_);
    for (const ElbowRoom* other : near) {
      const float depth = Overlap(*other, aside, ahead);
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

/// How deep they would get into each other on the next piece of his way.
float ElbowRoom::Overlap(const ElbowRoom& other, glm::vec3 aside, float ahead) const {
  const glm::vec3 between = other.place_ + other.aside_ - place_ - aside;
  const glm::vec3 drift = other.velocity_ - velocity_;
  const float fastest = glm::dot(drift, drift);
  const float soon = fastest > 0 ? std::clamp(-glm::dot(between, drift) / fastest, 0.0f, ahead) : 0;
  return std::max(0.0f, radius + other.radius - glm::length(between + drift * soon));
}
