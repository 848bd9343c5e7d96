#pragma once
#include <glm/gtc/quaternion.hpp>
#include <glm/vec3.hpp>
#include <string>
#include <vector>

#include "engine/content/Asset.h"

namespace engine {

class SceneObject;

/// Where a part stands, below its parent.
struct PartPose {
  glm::vec3 position{0}, scale{1};
  glm::quat rotation{1, 0, 0, 0};

  static PartPose Of(const SceneObject& object);
  static PartPose Between(const PartPose& a, const PartPose& b, float t);
  bool operator==(const PartPose&) const = default;
};

/// How one part moves. It passes smoothly through its values, which stand in equal steps over the clip unless
/// `times` says otherwise. What has no values is left alone.
struct AnimationTrack {
  DESCRIBED(AnimationTrack)
  std::string part;  // such as "body/left arm"; nothing is the animated object itself
  std::vector<glm::vec3> position, rotation, scale;  // rotation in degrees, any number of turns
  std::vector<float> times;                          // ascending, from 0 to 1
};

/// At some moment of a clip, every component of the animated object that has a described method of this name
/// is called. It gets the text, number or object, as it wants, or two of them.
struct AnimationClipEvent {
  DESCRIBED(AnimationClipEvent)
  float time = 0;  // in seconds
  std::string call, text;
  double number = 0;
  Ref<Object> object;

  void Raise(const SceneObject& animated) const;

 private:
  Value GivenFor(ValueKind parameter) const;
};

/// A piece of movement of an object and its parts. Once it has been shown, its tracks stay as they are.
class AnimationClip : public Asset {
  DESCRIBED(AnimationClip, engine::Asset)
 public:
  float length = 1;  // in seconds
  bool loops = false;
  std::vector<AnimationTrack> tracks;
  std::vector<AnimationClipEvent> events;

  /// The part of the clip, from 0 to 1, that is shown after so many lengths of it.
  float At(double lengths) const;
  /// Puts the part of that track where it is at that part of the clip.
  void Pose(std::size_t track, float t, PartPose& pose) const;
  /// Puts the object's parts as they are at that moment, in seconds.
  void Sample(SceneObject& object, float time) const;

 private:
  struct Key {
    float time;
    glm::vec3 value, slope;
  };
  using Curve = std::vector<Key>;
  struct Curves {
    Curve position, rotation, scale;
  };
  Curve CurveOf(const AnimationTrack& track, const std::vector<glm::vec3>& values) const;
  static glm::vec3 ValueAt(const Curve& curve, float t);

  mutable std::vector<Curves> curves_;  // of the tracks, from the first time on that it is shown
};

}  // namespace engine
