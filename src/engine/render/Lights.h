#pragma once
#include "engine/base/Color.h"
#include "engine/reflect/Type.h"
#include "engine/scene/Component.h"

namespace engine {

/// The sun of the scene. It shines forwards from its object; where that stands does not matter.
class Sun final : public Component {
  DESCRIBED(Sun, engine::Component)
 public:
  Color color{1, 0.737f, 0.486f};
  float strength = 2.3f;
  bool castsShadows = true;
  void OnEnable() override;
  void OnDisable() override;
};

/// The light that comes from everywhere, and the air between.
class Sky final : public Component {
  DESCRIBED(Sky, engine::Component)
 public:
  Color above{0.525f, 0.561f, 0.863f}, below{0.557f, 0.376f, 0.376f};
  float strength = 0.98f;
  Color haze{0.910f, 0.663f, 0.549f};
  float hazeFrom = 112, hazeTo = 180, hazeMost = 0.9f;  // metres; the part that it hides in the end
  float exposure = 1;
  void OnEnable() override;
  void OnDisable() override;
};

/// A warm lamp: it lights what is near, and the ground below in a soft pool.
class Lamp final : public Component {
  DESCRIBED(Lamp, engine::Component)
 public:
  Color color{1, 0.79f, 0.53f};
  float range = 7, strength = 1.6f;
  float halo = 1.6f;   // the radius of its glow; 0 for none
  float groundAt = 0;  // height of the ground that it lights
  void OnEnable() override;
  void OnDisable() override;
};

}  // namespace engine
