#pragma once
#include <memory>
#include <vector>

#include "engine/physics/Physics.h"
#include "engine/render/MeshRenderer.h"

namespace ElbrinExtra::LineOfSight {

/// A fan is one triangle from ray to ray; quads keep their own corners at the eye.
enum class MeshType : std::uint8_t { Fan, Quads };
DESCRIBED_ENUM(MeshType, Fan, Quads)

struct ConeData {
  DESCRIBED(ConeData)
  float angle = 30;  // in degrees, from edge to edge
  float distance = 8;
  float arcLength() const { return distance * angle * 0.017453292f; }
};

/// One ray.
struct LOSLine {
  float angle = 0;       // from the middle of the cone, in degrees
  float sweepRatio = 0;  // from 0 at one edge to 1 at the other
  glm::vec3 start{0}, farEnd{0};
  glm::vec3 nearEnd{0};  // where an obstruction ends it, else its far end
  float nearDistance = 0;
  bool isHitObstruct = false, isHitTarget = false;
  engine::RaycastHit hitObstruct, hitTarget;  // the target lies before the obstruction
};

struct LOSCastData {
  glm::vec3 position{0}, direction{0}, up{0};
  ConeData coneData;
  std::vector<LOSLine> lines;
};

/// Finds what can be seen from a place, and shows it as a flat cone that ends at obstructions.
class LOSCaster : public engine::Component {
  DESCRIBED(LOSCaster, engine::Component)
 public:
  ConeData cone;
  float arcLengthPerRay = 1;  // of the cone's rim. Without it there is one ray, in the middle
  std::int32_t obstructionMask = 0, targetMask = 0;
  engine::TriggerQuery castQuery = engine::TriggerQuery::Ignore;
  MeshType meshType = MeshType::Fan;
  bool localMesh = true;  // the mesh moves with this object
  bool autoRender = false;
  engine::Ref<engine::Material> material;
  float coneDistanceReduction = 0;  // the part of the distance that is not seen now

  engine::Mesh* mesh() const { return mesh_.get(); }
  const LOSCastData& lastCastData() const { return lastCastData_; }

  /// In the world. `up` is the axis around which the cone spreads.
  void CastAndBake(glm::vec3 position, glm::vec3 direction, glm::vec3 up);
  /// Shows the mesh in the next picture only.
  void Render();

  void OnFrame() override;
  void OnDestroy() override;

 private:
  LOSCastData Cast(glm::vec3 position, glm::vec3 direction, glm::vec3 up) const;
  void UpdateMesh(const LOSCastData& castData);
  void Hide();

  std::shared_ptr<engine::Mesh> mesh_;
  LOSCastData lastCastData_;
  engine::Ref<engine::MeshRenderer> view_;
};

/// Shows in each frame what somebody at this place would see.
class LOSEditorDebug : public engine::Component {
  DESCRIBED(LOSEditorDebug, engine::Component)
 public:
  bool isOn = false;
  bool inGame = false;  // both are needed
  float eyeHeight = 1.35f;

  void OnFrame() override;

 private:
  engine::Ref<LOSCaster> caster_;
};

}  // namespace ElbrinExtra::LineOfSight
