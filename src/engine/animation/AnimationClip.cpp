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

AnimationClip::Curve AnimationClip::CurveOf(const AnimationTrack& track,
                                            const std::vector<glm::vec3>& values) const {
  if (values.size() < 2)
    return Curve(values.size(), {0, values.empty() ? glm::vec3(0) : values[0], glm::vec3(0)});
  Curve curve;
  const std::size_t last = values.size() - 1;
  for (std::size_t i = 0; i <= last; ++i) {
    const bool isTimed = track.times.size() > last;
    const float time = isTimed ? track.times[i] : static_cast<float>(i) / static_cast<float>(last);
    curve.push_back({time, values[i], glm::vec3(0)});
  }
  // A loop goes on beyond its ends as it does at the other one.
  const float lap = curve[last].time - curve[0].time;
  const glm::vec3 gain = values[last] - values[0];
  for (std::size_t i = 0; i <= last; ++i) {
    if (!loops && (i == 0 || i == last)) continue;
    const glm::vec3 before = i > 0 ? values[i - 1] : values[last - 1] - gain;
    const glm::vec3 after = i < last ? values[i + 1] : values[1] + gain;
    const float from = i > 0 ? curve[i - 1].time : curve[last - 1].time - lap;
    const float to = i < last ? curve[i + 1].time : curve[1].time + lap;
    curve[i].slope = SlopeThrough(before, values[i], after, to - from);
  }
  return curve;
}

glm::vec3 AnimationClip::ValueAt(const Curve& curve, float t) {
  if (curve.size() == 1) return curve[0].value;
  std::size_t next = 1;
  while (next + 1 < curve.size() && curve[next].time <= t) ++next;
  const Key &a = curve[next - 1], &b = curve[next];
  const float span = b.time - a.time;
  if (span <= 0) return b.value;
  const float s = std::clamp((t - a.time) / span, 0.0f, 1.0f), s2 = s * s, s3 = s2 * s;
  return (2 * s3 - 3 * s2 + 1) * a.value + (s3 - 2 * s2 + s) * span * a.slope + (3 * s2 - 2 * s3) * b.value +
         (s3 - s2) * span * b.slope;
}

void AnimationClip::Pose(std::size_t track, float t, PartPose& pose) const {
  if (curves_.size() != tracks.size()) {
    curves_.clear();
    for (const AnimationTrack& one : tracks)
      curves_.push_back({CurveOf(one, one.position), CurveOf(one, one.rotation), CurveOf(one, one.scale)});
  }
  const Curves& curves = curves_[track];
  if (!curves.position.empty()) pose.position = ValueAt(curves.position, t);
  if (!curves.rotation.empty()) pose.rotation = FromEuler(ValueAt(curves.rotation, t));
  if (!curves.scale.empty()) pose.scale = ValueAt(curves.scale, t);
}

void AnimationClip::Sample(SceneObject& object, float time) const {
  const float t = At(length > 0 ? double{time} / double{length} : 1);
  for (std::size_t i = 0; i < tracks.size(); ++i) {
    SceneObject* part = tracks[i].part.empty() ? &object : object.Find(tracks[i].part);
    if (!part) continue;
    PartPose pose = PartPose::Of(*part);
    Pose(i, t, pose);
    part->SetLocalPosition(pose.position);
    part->SetLocalRotation(pose.rotation);
    part->SetLocalScale(pose.scale);
  }
}

}  // namespace engine
