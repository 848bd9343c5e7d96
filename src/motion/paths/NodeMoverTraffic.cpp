#include <algorithm>

#include "engine/base/Numbers.h"
#include "engine/base/Vectors.h"
#include "engine/time/FrameTime.h"
#include "motion/VehicleTurning.h"
#include "motion/paths/NodeMover.h"
#include "utility/runtime/TweenSpeedup.h"

// How those who share the roads let each other pass.

using namespace engine;

namespace ElbrinExtra::Pathing {

void NodeMover::LeaveOldSegments() {
  std::erase_if(prevSegments_, [this](const OWNodeSegment& segment) {
    if (segment.second && GetDistanceFromPrevSegment(segment) < length.y) return false;
    NodeMoverUtils::RideOff(*this, segment);
    return true;
  });
}

NodeMover* NodeMover::FindBlocker() {
  if (passThrough || !isDriving_ || !latestSegment_.first || !latestSegment_.second) return nullptr;
  if (riders_ && riders_->size() > 1) {
    for (const Ref<NodeMover>& rider : *riders_) {
      if (rider && rider.Get() != this && IsBlockedBy(*rider)) return rider.Get();
    }
  }
  constexpr float kPatience = 15;  // seconds: the other one may stay there for ever
  NodeMover* crossing = width > 0 ? FindCrossing() : nullptr;
  crossedFor_ = crossing ? crossedFor_ + Time().delta : 0;
  return crossedFor_ < kPatience ? crossing : nullptr;
}

/// Of those who wait for each other, one has to go on: whoever has room to, after a while whoever gets
/// away from the other one, and at last anybody.
NodeMover* NodeMover::FindCrossing() {
  constexpr float kRoom = 2;                         // metres, so that the other one can turn
  constexpr float kPatience = 2, kLongPatience = 4;  // seconds
  // Frames are not equally long: whoever waits would go on in each short one, and turn on the spot.
  room_ = std::max(kRoom + Speed() * Time().delta, chainPaused_ ? room_ : 0);
  NodeMover* jam = nullptr;
  for (const Ref<NodeMover>& other : NodeMoverUtils::WideMovers()) {
    if (!other || other.Get() == this || other->passThrough) continue;
    const Meeting meeting = Meet(*other, room_);
    if (meeting == Meeting::None) continue;
    if (!other->WaitsFor(*this)) return other.Get();
    if (meeting == Meeting::WithItself) jam = other.Get();
  }
  jammedFor_ = jam ? jammedFor_ + Time().delta : 0;
  return jam && jammedFor_ < (EndsIn(*jam) ? kLongPatience : kPatience) ? jam : nullptr;
}

namespace {

constexpr float kFar = 12, kStep = 0.2f;  // metres that it looks ahead

glm::vec2 FromAbove(glm::vec3 v) { return {v.x, v.z}; }

/// To `goal`, or by as many radians as it can.
glm::vec2 Turned(glm::vec2 ahead, glm::vec2 goal, float most) {
  if (Same(ahead, goal)) return ahead;
  const glm::vec2 aside{-ahead.y, ahead.x};
  const float turn = Clamp(std::atan2(glm::dot(aside, goal), glm::dot(ahead, goal)), -most, most);
  return ahead * std::cos(turn) + aside * std::sin(turn);
}

}  // namespace

/// Within the next `stop` metres.
NodeMover::Meeting NodeMover::Meet(NodeMover& other, float stop) {
  const std::size_t steps = std::min(WayAhead().size(), static_cast<std::size_t>(stop / kStep) + 1);
  other.WayAhead();
  const auto known = std::ranges::find(met_, &other, &Met::other);
  Met& met = known == met_.end() ? met_.emplace_back(&other) : *known;
  if (met.steps != steps || met.outlookNumber != other.outlookNumber_)
    met = {&other, other.outlookNumber_, steps, FindMeeting(other, steps)};
  return met.meeting;
}

NodeMover::Meeting NodeMover::FindMeeting(NodeMover& other, std::size_t steps) {
  const GroundShape mine = Ground(), its = other.Ground();
  const std::span<const Stance> way = WayAhead(), itsWay = other.WayAhead();
  const float far = kStep * static_cast<float>(steps + itsWay.size());
  if (glm::distance(way[0].place, itsWay[0].place) > far + mine.Reach() + its.Reach()) return Meeting::None;
  const auto near = way.first(steps);
  const auto meets = mine.FirstTouch(near, its, itsWay);
  if (!meets) return Meeting::None;
  if (mine.FirstTouch(near, its, itsWay.first(1))) return Meeting::WithItself;
  return GoesFirst(other, *meets) ? Meeting::None : Meeting::OfWays;
}

/// Where their ways meet, which is after `meets` steps.
bool NodeMover::GoesFirst(NodeMover& other, std::size_t meets) {
  const GroundShape mine = Ground(), its = other.Ground();
  const std::span<const Stance> way = WayAhead(), itsWay = other.WayAhead();
  const auto here = way.first(1), there = itsWay.first(1);
  // Whoever stands in the other one's way has to leave it, the nearer one first.
  const auto inMyWay = mine.FirstTouch(way, its, there), inItsWay = its.FirstTouch(itsWay, mine, here);
  if (inMyWay && inItsWay && inMyWay != inItsWay) return inItsWay < inMyWay;
  if (inMyWay.has_value() != inItsWay.has_value()) return inItsWay.has_value();
  // Otherwise whoever is there sooner, and of two at once the younger one.
  const auto itMeets = its.FirstTouch(itsWay, mine, way);
  if (itMeets != meets) return itMeets && meets < itMeets;
  return Owner().SiblingIndex() > other.Owner().SiblingIndex();
}

bool NodeMover::EndsIn(NodeMover& other) {
  return Ground().FirstTouch(WayAhead().last(1), other.Ground(), other.WayAhead().first(1)).has_value();
}

float NodeMover::Speed() { return moveSpeed * TweenSpeedup::GetTweenSpeed(this); }

std::span<const Stance> NodeMover::WayAhead() {
  if (wayAhead_.empty() || lookedAhead_ != Time().frame) LookAhead();
  lookedAhead_ = Time().frame;
  return wayAhead_;
}

/// It will turn as it does now: at once as far as it can, or with its rear behind it.
void NodeMover::LookAhead() {
  Stance at{FromAbove(Owner().Position()), Normalized(FromAbove(Owner().Forward()))};
  const float speed = isDriving_ && latestSegment_.second ? Speed() : 0;
  const auto* turning = speed > 0 ? Owner().Get<VehicleTurning>() : nullptr;
  const float trail = turning ? turning->Distance() : 0;
  // Until its rear has followed it, later in the frame, it looks along the road.
  if (trail > 0) at.ahead = Normalized(at.place - FromAbove(turning->BackWheel()->Position()));
  const Outlook outlook{at, Ground(), speed, trail, OWNode::RoadsVersion()};
  if (outlook_ == outlook) return;  // it stands, and sees what it saw
  static std::uint32_t outlooks = 0;
  outlook_ = outlook;
  outlookNumber_ = ++outlooks;
  met_.clear();
  wayAhead_.assign(1, at);
  if (speed <= 0) return;
  const float seconds = kStep / speed, most = glm::radians(turnSpeed) * seconds;
  glm::vec2 rear = at.place - at.ahead * trail;
  const OWNode *from = latestSegment_.first.Get(), *to = latestSegment_.second.Get();
  glm::vec2 end = FromAbove(to->Pos());
  std::size_t next = 1;
  for (float far = 0; far < kFar; far += kStep) {
    float left = kStep, straight = glm::distance(at.place, end);
    while (straight <= left) {
      left -= straight;
      at.place = end;
      if (++next >= latestPath_.size() || !latestPath_[next]) return;
      from = std::exchange(to, latestPath_[next].Get());
      end = FromAbove(to->Pos());
      straight = glm::distance(at.place, end);
    }
    const glm::vec2 way = (end - at.place) / straight;
    at.place += way * left;
    if (trail > 0) {
      const glm::vec2 pulled = at.place + Normalized(rear - at.place) * trail;
      rear = glm::mix(pulled, at.place - way * trail, Clamp01(turning->mixWithCurrent * seconds));
      at.ahead = Normalized(at.place - rear);
    } else {
      at.ahead = Turned(at.ahead, from && from->backOut ? -way : way, most);
    }
    wayAhead_.push_back(at);
  }
}

/// Also for somebody who waits for it himself.
bool NodeMover::WaitsFor(const NodeMover& other) const {
  const NodeMover* next = this;
  for (std::size_t i = 0; next && i < NodeMoverUtils::WideMovers().size(); ++i) {
    next = next->blocker_.Get();
    if (next == &other) return true;
  }
  return false;
}

bool NodeMover::IsBlockedBy(const NodeMover& rider) const {
  // A way that was planned anew begins in the middle of the road: only what is left of it can be compared.
  const float left = DistanceTo(*latestSegment_.second);
  if (rider.isOnSegment_ && rider.latestSegment_ == latestSegment_) {
    const float itsLeft = rider.DistanceTo(*latestSegment_.second);
    const bool isAhead =
        itsLeft < left || (itsLeft == left && Owner().SiblingIndex() < rider.Owner().SiblingIndex());
    if (isAhead) return left - length.x <= itsLeft + rider.length.y;
  }
  const auto& passed = rider.prevSegments_;
  return std::find(passed.begin(), passed.end(), latestSegment_) != passed.end() &&
         left - length.x <= rider.length.y - rider.GetDistanceFromPrevSegment(latestSegment_);
}

float NodeMover::DistanceTo(const OWNode& node) const {
  return glm::distance(Owner().Position(), node.Pos());
}

/// Along its way: where a road turns back, those who only pass nearby would wait for each other for ever.
float NodeMover::GetDistanceFromPrevSegment(const OWNodeSegment& prevSeg) const {
  // Beside the roads it counts from where it left them.
  const auto& start = isOnSegment_ ? latestSegment_.first : latestSegment_.second;
  float distance = start ? DistanceTo(*start) : 0;
  for (auto passed = prevSegments_.rbegin(); passed != prevSegments_.rend() && *passed != prevSeg; ++passed) {
    if (passed->first && passed->second)
      distance += glm::distance(passed->first->Pos(), passed->second->Pos());
  }
  return distance;
}

}  // namespace ElbrinExtra::Pathing
