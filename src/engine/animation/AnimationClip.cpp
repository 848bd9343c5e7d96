#include "engine/animation/AnimationClip.h"

#include <algorithm>
#include <cmath>

#include "engine/base/Vectors.h"
#include "engine/object/Log.h"
#include "engine/reflect/Describe.h"
#include "engine/scene/SceneObject.h"

namespace engine {
namespace {

/// How fast the values pass through `at`; each rests where it turns back, so that it never goes too far.
glm::vec3 SlopeThrough(glm::vec3 before, glm::vec3 at, glm::vec3 after, float span) {
  if (span <= 0) return glm::vec3(0);
  glm::vec3 slope = (after - before) / span;
  for (int i = 0; i < 3; ++i) {
    if ((before[i] - at[i]) * (after[i] - at[i]) >= 0) slope[i] = 0;
  }
  return slope;
}

}  // namespace

DESCRIBE(AnimationTrack) {
  type.Field<&AnimationTrack::part>("part");
  type.Field<&AnimationTrack::position>("position");
  type.Field<&AnimationTrack::rotation>("rotation");
  type.Field<&AnimationTrack::scale>("scale");
  type.Field<&AnimationTrack::times>("times");
}

DESCRIBE(AnimationClipEvent) {
  type.Field<&AnimationClipEvent::time>("time");
  type.Field<&AnimationClipEvent::call>("call");
  type.Field<&AnimationClipEvent::text>("text");
  type.Field<&AnimationClipEvent::number>("number");
  type.Field<&AnimationClipEvent::object>("object");
}

DESCRIBE(AnimationClip) {
  type.Field<&AnimationClip::length>("length");
  type.Field<&AnimationClip::loops>("loops");
  type.Field<&AnimationClip::tracks>("tracks");
  type.Field<&AnimationClip::events>("events");
}

PartPose PartPose::Of(const SceneObject& object) {
  return {object.LocalPosition(), object.LocalScale(), object.LocalRotation()};
}

PartPose PartPose::Between(const PartPose& a, const PartPose& b, float t) {
  return {glm::mix(a.position, b.position, t), glm::mix(a.scale, b.scale, t),
          a.rotation == b.rotation ? a.rotation : glm::slerp(a.rotation, b.rotation, t)};
}

glm::vec3 AnimationTrack::ValueAt(const std::vector<glm::vec3>& values, float t, bool loops) const {
  const std::size_t count = values.size(), last = count - 1;
  if (count == 1) return values[0];
  const auto time = [this, last](std::size_t i) {
    return times.size() > last ? times[i] : static_cast<float>(i) / static_cast<float>(last);
  };
  std::size_t next = 1;
  while (next < last && time(next) <= t) ++next;
  const std::size_t now = next - 1;
  const float span = time(next) - time(now);
  if (span <= 0) return values[next];
  const float s = std::clamp((t - time(now)) / span, 0.0f, 1.0f), s2 = s * s, s3 = s2 * s;
  // A loop goes on beyond its ends as it does at the other one.
  const float lap = time(last) - time(0);
  const glm::vec3 gain = values[last] - values[0];
  const auto slope = [&](std::size_t at) {
    if (!loops && (at == 0 || at == last)) return glm::vec3(0);
    const glm::vec3 before = at > 0 ? values[at - 1] : values[last - 1] - gain;
    const glm::vec3 after = at < last ? values[at + 1] : values[1] + gain;
    const float from = at > 0 ? time(at - 1) : time(last - 1) - lap;
    const float to = at < last ? time(at + 1) : time(1) + lap;
    return SlopeThrough(before, values[at], after, to - from);
  };
  return (2 * s3 - 3 * s2 + 1) * values[now] + (s3 - 2 * s2 + s) * span * slope(now) +
         (3 * s2 - 2 * s3) * values[next] + (s3 - s2) * span * slope(next);
}

void AnimationTrack::Apply(float t, bool loops, PartPose& pose) const {
  if (!position.empty()) pose.position = ValueAt(position, t, loops);
  if (!rotation.empty()) pose.rotation = FromEuler(ValueAt(rotation, t, loops));
  if (!scale.empty()) pose.scale = ValueAt(scale, t, loops);
}

Value AnimationClipEvent::GivenFor(ValueKind parameter) const {
  switch (parameter) {
    case ValueKind::Text:
      return text;
    case ValueKind::Object:
      return object;
    case ValueKind::Int:
      return static_cast<std::int32_t>(number);
    case ValueKind::Float:
      return static_cast<float>(number);
    default:
      return number;
  }
}

void AnimationClipEvent::Raise(const SceneObject& animated) const {
  bool isHeard = false;
  const std::vector<Component*> components = animated.Components();
  for (Component* component : components) {
    if (!component->IsAlive()) continue;  // one before it has ended it
    const Accessor method = See(*component).type->Find(call);
    if (!method || method->kind != Member::Method || method->parameters.size() > 2) continue;
    isHeard = true;
    std::vector<Value> given;
    for (const ValueAccess* parameter : method->parameters) given.push_back(GivenFor(parameter->kind));
    method.Call(component, given);
  }
  if (!isHeard) LogError("An animation calls " + call + ", which nobody here knows", &animated);
}

float AnimationClip::At(double lengths) const {
  return static_cast<float>(loops ? lengths - std::floor(lengths) : std::clamp(lengths, 0.0, 1.0));
}

void AnimationClip::Sample(SceneObject& object, float time) const {
  const float t = At(length > 0 ? double{time} / double{length} : 1);
  for (const AnimationTrack& track : tracks) {
    SceneObject* part = track.part.empty() ? &object : object.Find(track.part);
    if (!part) continue;
    PartPose pose = PartPose::Of(*part);
    track.Apply(t, loops, pose);
    part->SetLocalPosition(pose.position);
    part->SetLocalRotation(pose.rotation);
    part->SetLocalScale(pose.scale);
  }
}

}  // namespace engine
