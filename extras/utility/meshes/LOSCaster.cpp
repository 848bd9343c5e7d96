/*
 * Spreads rays over a cone, notes what each one meets, and builds a flat mesh whose rim follows
 * the places where they end. CastAndBake does the casting and the mesh; Render only shows the mesh
 * baked last and does nothing before the first bake. Each Render switches the view on and
 * registers Hide, which switches it off again and removes itself, so whoever wants to keep it
 * visible must call Render each frame. The debug component does both steps in every frame.
 */
#include "utility/meshes/LOSCaster.h"

#include "engine/base/Numbers.h"
#include "engine/base/Vectors.h"
#include "engine/reflect/Describe.h"
#include "engine/scene/Runtime.h"
#include "engine/scene/SceneObject.h"
#include "engine/text/Format.h"
#include "engine/time/FrameTime.h"
#include "utility/core/MathExtensions.h"

using glm::vec2;
using glm::vec3;

namespace ElbrinExtra::LineOfSight {

DESCRIBE(ConeData) {
  type.Field<&ConeData::angle>("angle");
  type.Field<&ConeData::distance>("distance");
}
DESCRIBE(LOSCaster) {
  type.Field<&LOSCaster::cone>("cone");
  type.Field<&LOSCaster::arcLengthPerRay>("arcLengthPerRay");
  type.Field<&LOSCaster::obstructionMask>("obstructionMask");
  type.Field<&LOSCaster::targetMask>("targetMask");
  type.Field<&LOSCaster::castQuery>("castQuery");
  type.Field<&LOSCaster::meshType>("meshType");
  type.Field<&LOSCaster::localMesh>("localMesh");
  type.Field<&LOSCaster::autoRender>("autoRender");
  type.Field<&LOSCaster::material>("material");
}
DESCRIBE(LOSEditorDebug) {
  type.Field<&LOSEditorDebug::isOn>("isOn");
  type.Field<&LOSEditorDebug::inGame>("inGame");
  type.Field<&LOSEditorDebug::eyeHeight>("eyeHeight");
}

// ---- rays

void LOSCaster::CastAndBake(vec3 position, vec3 direction, vec3 up) {
  lastCastData_ = Cast(position, direction, up);
  UpdateMesh(lastCastData_);
}

LOSCastData LOSCaster::Cast(vec3 position, vec3 direction, vec3 up) const {
  LOSCastData data{position, engine::Normalized(direction), engine::Normalized(up), cone, {}};
  // A reduction of 0.25 shortens 8 to 6. The clamp keeps a negative one from lengthening the cone
  // and one above 1 from turning it round.
  const float reach = cone.distance * engine::Clamp01(1 - coneDistanceReduction);
  // The default cone has an arc of about 4.19, so with 1 per ray there are 5 steps and 6 rays, 6
  // degrees apart. The full distance counts here, so a reduction doesn't change the number of
  // rays.
  const int steps = arcLengthPerRay > 0 ? engine::ToInt(std::ceil(cone.arcLength() / arcLengthPerRay)) : 0;
  // The last step is included, so that both edges get a ray. With 0 steps the single ray has ratio
  // 0.5 and angle 0.
  for (int i = 0; i <= steps; ++i) {
    LOSLine line;
    line.sweepRatio = steps > 0 ? static_cast<float>(i) / static_cast<float>(steps) : 0.5f;
    line.angle = cone.angle * (line.sweepRatio - 0.5f);
    line.start = position;
    line.farEnd = position + glm::angleAxis(glm::radians(line.angle), data.up) * (data.direction * reach);
    line.isHitObstruct =
        engine::Physics::Linecast(line.start, line.farEnd, line.hitObstruct, {obstructionMask, castQuery});
    line.nearEnd = line.isHitObstruct ? line.hitObstruct.point : line.farEnd;
    line.nearDistance = line.isHitObstruct ? line.hitObstruct.distance : reach;
    // This cast stops where the first one ended, so a target behind an obstruction isn't found.
    line.isHitTarget =
        engine::Physics::Linecast(line.start, line.nearEnd, line.hitTarget, {targetMask, castQuery});
    data.lines.push_back(line);
  }
  return data;
}

// ---- the mesh

void LOSCaster::UpdateMesh(const LOSCastData& castData) {
  // The mesh is made once and refilled afterwards, so a view that already shows it needs no new
  // one.
  if (!mesh_) {
    mesh_ = engine::Make<engine::Mesh>();
    mesh_->SetName(engine::Format("line-of-sight-generated-{0}", engine::Time().now));
  }
  engine::MeshData& data = mesh_->Change();
  data = {};
  const auto add = [&data](vec3 position, vec2 uv, vec2 uv2) {
    data.positions.push_back(position);
    data.texCoords[0].push_back(uv);
    data.texCoords[1].push_back(uv2);
  };
  const bool isFan = meshType == MeshType::Fan;
  // The eye is corner 0 of a fan, which puts the end of ray i at corner i + 1.
  if (isFan) add(castData.position, {0.5f, 0}, {0.5f, 0});
  for (std::uint32_t i = 0; i < castData.lines.size(); ++i) {
    const LOSLine& line = castData.lines[i];
    // Measured against the full distance: a free ray reduced from 8 to 6 ends at 0.75, not at 1.
    const vec2 ray(line.sweepRatio, line.nearDistance / castData.coneData.distance);
    if (isFan) {
      // The first coordinates of a fan lay the rim on a half circle, from -90 to 90 degrees,
      // however far each ray got; the middle ray lands on (0.5, 1).
      const vec2 rim = MathExtensions::Rotate({0, 1}, line.sweepRatio * 180 - 90);
      add(line.nearEnd, {0.5f + 0.5f * rim.x, rim.y}, ray);
    } else {
      const vec2 eye(line.sweepRatio, 0);
      add(castData.position, eye, eye);
      add(line.nearEnd, ray, ray);
    }
    // A triangle needs the ray before it, so the first ray adds corners only.
    if (i == 0) continue;
    // For quads this is the end of the current ray, as each ray adds its eye and then its end. Ray
    // 1 gives a = 3 and the corners 0, 1, 2 and 1, 3, 2.
    const std::uint32_t a = 2 * i + 1;
    const auto corners = isFan ? std::vector<std::uint32_t>{0, i, i + 1}
                               : std::vector<std::uint32_t>{a - 3, a - 2, a - 1, a - 2, a, a - 1};
    data.triangles[0].insert(data.triangles[0].end(), corners.begin(), corners.end());
  }
  data.normals.assign(data.positions.size(), castData.up);
  if (!localMesh) return;
  for (vec3& position : data.positions) position = Owner().ToLocal(position);
}

void LOSCaster::Render() {
  if (!mesh_) return;
  if (!view_) view_ = engine::Spawn("line of sight")->Add<engine::MeshRenderer>();
  // The parent has to match the space the mesh was baked in: under this object for a local mesh,
  // under none for one in world positions.
  view_->Owner().SetParent(localMesh ? &Owner() : nullptr, false);
  view_->Owner().layer = Owner().layer;
  view_->SetSharedMesh(mesh_);
  view_->SetSharedMaterial(material);
  view_->SetEnabled(true);
  engine::Runtime::Current().Picture.Set<&LOSCaster::Hide>(this);
}

void LOSCaster::Hide() {
  if (view_) view_->SetEnabled(false);
  engine::Runtime::Current().Picture.Remove<&LOSCaster::Hide>(this);
}

void LOSCaster::OnFrame() {
  if (autoRender) Render();
}

void LOSCaster::OnDestroy() {
  // Without a local mesh the view has no parent, so it wouldn't end together with this object.
  if (view_) Destroy(&view_->Owner());
  mesh_ = nullptr;
}

void LOSEditorDebug::OnFrame() {
  if (!caster_) caster_ = Owner().Get<LOSCaster>();
  if (!isOn || !inGame || !caster_) return;
  const engine::SceneObject& eye = Owner();
  caster_->CastAndBake(eye.Position() + eye.Up() * eyeHeight, eye.Forward(), eye.Up());
  caster_->Render();
}

}  // namespace ElbrinExtra::LineOfSight
