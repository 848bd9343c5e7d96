#pragma once
#include "engine/reflect/Type.h"
#include "engine/scene/SceneObject.h"

namespace engine {
class Camera;
}

/// Has a sign of the yard, beside its WorldCamBillboard, be read from near and far.
class SignFitter : public engine::Component {
  DESCRIBED(SignFitter, engine::Component)

 public:
  // While the camera sees fewer metres along the shorter side of the screen than the one, or more than the
  // other, it keeps its size on the screen: it never fills that, and can always be read.
  float leastView = 0, mostView = 0;
  /// Gone so near to an upper corner of the screen, across and down, in parts of its shorter side: the header
  /// stands there.
  glm::vec2 corner{0};
  bool isOnVehicle = false;  // what it stands on turns, so it looks anew in each frame
  /// Metres that it comes towards whoever looks down on the yard, who sees it at the same place: over trees
  /// and roofs that stand no higher.
  float nearer = 0;

  void Fit();
  void OnWake() override;
  void OnEnable() override { Fit(); }
  void OnLate() override;

 private:
  void ComeNearer();
  void FitView();
  float SizeIn(float view) const;  // a part of its own
  bool IsInCorner(const engine::Camera& eye, glm::vec3 place) const;

  glm::vec3 scale_{1}, place_{0};
  std::uint32_t seenIn_ = 0;  // the view for which `fitting_` is right, while it stands there
  glm::vec3 seenAt_{0}, fitting_{1};
};
