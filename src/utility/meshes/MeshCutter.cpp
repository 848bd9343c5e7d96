#include "utility/meshes/MeshCutter.h"

#include <cmath>
#include <glm/common.hpp>
#include <glm/mat3x3.hpp>
#include <glm/matrix.hpp>

#include "engine/base/Vectors.h"
#include "engine/render/MeshRenderer.h"
#include "utility/meshes/Mesh_Maker.h"

using namespace engine;

namespace Tavomir {
namespace {

struct Corner {
  glm::vec3 position{0}, normal{0};
  glm::vec2 uv{0};
  glm::vec4 tangent{0};
  Color color;

  static Corner Between(const Corner& a, const Corner& b, float t) {
    return {glm::mix(a.position, b.position, t), glm::mix(a.normal, b.normal, t), glm::mix(a.uv, b.uv, t),
            glm::mix(a.tangent, b.tangent, t),
            Color{std::lerp(a.color.r, b.color.r, t), std::lerp(a.color.g, b.color.g, t),
                  std::lerp(a.color.b, b.color.b, t), std::lerp(a.color.a, b.color.a, t)}};
  }
};
using Face = std::array<Corner, 3>;

void AddFace(Mesh_Maker& piece, const Face& face, std::size_t submesh) {
  Mesh_Maker::Triangle triangle;
  for (std::size_t k = 0; k < 3; ++k) {
    triangle.vertices[k] = face[k].position;
    triangle.uvs[k] = face[k].uv;
    triangle.normals[k] = face[k].normal;
    triangle.tangents[k] = face[k].tangent;
    triangle.colors[k] = face[k].color;
  }
  piece.AddTriangle(triangle, submesh);
}

struct Plane {
  glm::vec3 normal{0};
  float distance = 0;
  float HeightOf(glm::vec3 point) const { return glm::dot(normal, point) + distance; }
};

bool IsSamePoint(glm::vec3 a, glm::vec3 b) {
  const glm::vec3 way = a - b;
  return glm::dot(way, way) < 1e-10f;
}

/// What lies above the plane goes to the left.
class Cutting {
 public:
  Cutting(const MeshData& data, const Plane& blade) : data_(data), blade_(blade) {}

  void CutAll();
  void Close(std::size_t submesh);

  Mesh_Maker left, right;

 private:
  Corner CornerAt(std::uint32_t index) const;
  void CutFace(const Face& face, const bool (&isLeft)[3], std::size_t submesh);
  std::vector<glm::vec3> TakeOutline();
  void FillCap(std::vector<glm::vec3> outline, std::size_t submesh);

  const MeshData& data_;
  const Plane blade_;
  std::vector<std::array<glm::vec3, 2>> rim_;  // pieces of the outline of the cut, in any order
};

template <class T> T At(const std::vector<T>& list, std::uint32_t index) {
  return index < list.size() ? list[index] : T{};
}

Corner Cutting::CornerAt(std::uint32_t index) const {
  return {data_.positions[index], At(data_.normals, index), At(data_.texCoords[0], index),
          At(data_.tangents, index), At(data_.colors, index)};
}

void Cutting::CutAll() {
  for (std::size_t submesh = 0; submesh < data_.triangles.size(); ++submesh) {
    const std::vector<std::uint32_t>& corners = data_.triangles[submesh];
    for (std::size_t i = 0; i + 2 < corners.size(); i += 3) {
      Face face;
      bool isLeft[3];
      for (std::size_t k = 0; k < 3; ++k) {
        face[k] = CornerAt(corners[i + k]);
        isLeft[k] = blade_.HeightOf(face[k].position) > 0;
      }
      if (isLeft[0] != isLeft[1] || isLeft[1] != isLeft[2]) {
        CutFace(face, isLeft, submesh);
      } else {
        AddFace(isLeft[0] ? left : right, face, submesh);
      }
    }
  }
}

/// One corner lies alone on its side: it keeps a triangle, and the other two a quad.
void Cutting::CutFace(const Face& face, const bool (&isLeft)[3], std::size_t submesh) {
  const std::size_t solo = isLeft[1] == isLeft[2] ? 0 : isLeft[0] == isLeft[2] ? 1 : 2;
  const Corner &tip = face[solo], &a = face[(solo + 1) % 3], &b = face[(solo + 2) % 3];
  const float height = blade_.HeightOf(tip.position);
  const auto crossing = [&](const Corner& end) {
    return Corner::Between(tip, end, height / (height - blade_.HeightOf(end.position)));
  };
  const Corner toA = crossing(a), toB = crossing(b);
  if (!IsSamePoint(toA.position, toB.position)) rim_.push_back({toA.position, toB.position});
  Mesh_Maker& own = isLeft[solo] ? left : right;
  Mesh_Maker& other = isLeft[solo] ? right : left;
  AddFace(own, {tip, toA, toB}, submesh);
  AddFace(other, {toA, a, toB}, submesh);
  AddFace(other, {a, b, toB}, submesh);
}

// ---- the faces of the cut

void Cutting::Close(std::size_t submesh) {
  while (!rim_.empty()) FillCap(TakeOutline(), submesh);
}

/// Joins pieces at both ends as long as one fits. An outline that stays open is closed by a straight line.
std::vector<glm::vec3> Cutting::TakeOutline() {
  std::vector<glm::vec3> outline(rim_.back().begin(), rim_.back().end());
  rim_.pop_back();
  const auto join = [&outline](const std::array<glm::vec3, 2>& piece) {
    const auto& [a, b] = piece;
    const glm::vec3 first = outline.front(), last = outline.back();
    if (IsSamePoint(last, a) || IsSamePoint(last, b)) {
      outline.push_back(IsSamePoint(last, a) ? b : a);
    } else if (IsSamePoint(first, a) || IsSamePoint(first, b)) {
      outline.insert(outline.begin(), IsSamePoint(first, a) ? b : a);
    } else {
      return false;
    }
    return true;
  };
  while (std::erase_if(rim_, join) > 0) {
  }
  if (IsSamePoint(outline.front(), outline.back())) outline.pop_back();
  return outline;
}

/// Cuts off every other corner, round and round, until none is left.
void Cutting::FillCap(std::vector<glm::vec3> outline, std::size_t submesh) {
  const glm::vec3 n = blade_.normal;
  // It lies in the cut whichever way that looks, or the whole face would show one point of the texture.
  const glm::vec3 across = std::abs(n.z) < 0.99f ? glm::normalize(glm::vec3(n.y, -n.x, 0)) : kRight;
  const glm::vec3 along = glm::cross(n, across);
  glm::vec3 center = outline.front();  // it counts twice, as the beginning and as the end of the outline
  for (const glm::vec3 point : outline) center += point;
  center /= static_cast<float>(outline.size() + 1);
  const auto cornerAt = [&](glm::vec3 p, glm::vec3 normal) {
    return Corner{
        p, normal, {0.5f + glm::dot(p - center, along), 0.5f + glm::dot(p - center, across)}, {}, {}};
  };
  for (std::size_t k = 0; outline.size() > 2;) {
    const std::size_t count = outline.size(), middle = (k + 1) % count;
    const glm::vec3 a = outline[k], b = outline[middle], c = outline[(k + 2) % count];
    const bool looksUp = glm::dot(glm::cross(b - a, c - a), n) > 0;
    const auto add = [&](Mesh_Maker& piece, glm::vec3 normal, bool turned) {
      AddFace(piece,
              {cornerAt(a, normal), cornerAt(turned ? c : b, normal), cornerAt(turned ? b : c, normal)},
              submesh);
    };
    add(left, -n, looksUp);
    add(right, n, !looksUp);
    outline.erase(outline.begin() + static_cast<std::ptrdiff_t>(middle));
    k = (k + 1) % outline.size();
  }
}

// ---- objects

/// With scales that differ, the plane turns as the surface does.
Plane LocalPlane(const SceneObject& object, glm::vec3 point, glm::vec3 normal) {
  const glm::vec3 local = glm::normalize(glm::transpose(glm::mat3(object.LocalToWorld())) * normal);
  return {local, -glm::dot(local, object.ToLocal(point))};
}

/// One for each part of the mesh, and one for the faces of the cut as the last.
std::vector<Ref<Material>> MaterialsFor(const MeshRenderer& renderer, const Ref<Material>& capMaterial) {
  std::vector<Ref<Material>> materials = renderer.SharedMaterials();
  const auto parts = static_cast<std::size_t>(std::max(renderer.SharedMesh()->SubMeshCount(), 1));
  if (materials.size() < parts) materials.resize(parts, renderer.SharedMaterial(static_cast<int>(parts)));
  const bool isNew = capMaterial && (!materials.back() || materials.back()->Name() != capMaterial->Name());
  if (isNew) materials.push_back(capMaterial);
  return materials;
}

SceneObject* SpawnBeside(const SceneObject& object) {
  SceneObject* piece =
      object.Parent() ? Spawn("right side", object.Parent()) : Spawn("right side", *object.GetScene());
  piece->SetLocalPosition(object.LocalPosition());
  piece->SetLocalRotation(object.LocalRotation());
  piece->SetLocalScale(object.LocalScale());
  return piece;
}

}  // namespace

MeshCutter::Pieces MeshCutter::Cut(SceneObject& victim, glm::vec3 anchorPoint, glm::vec3 normalDirection,
                                   bool keepRightSide, const Ref<Material>& capMaterial) {
  auto* renderer = victim.Get<MeshRenderer>();
  const std::vector<Ref<Material>> materials = MaterialsFor(*renderer, capMaterial);
  Cutting cutting(renderer->SharedMesh()->Data(), LocalPlane(victim, anchorPoint, -normalDirection));
  cutting.CutAll();
  cutting.Close(materials.size() - 1);

  Pieces pieces;
  if (keepRightSide && !cutting.right.IsEmpty()) {
    pieces.right = SpawnBeside(victim);
    auto* own = pieces.right->Add<MeshRenderer>();
    cutting.right.WriteTo(own->OwnMesh());
    own->OwnMesh().SetName("Split Mesh Right");
    own->SetSharedMaterials(materials);
    own->SetProperties(renderer->Properties());
  }
  victim.SetName("left side");
  cutting.left.WriteTo(renderer->OwnMesh());
  renderer->OwnMesh().SetName("Split Mesh Left");
  if (cutting.left.IsEmpty()) {
    DestroyLater(&victim);
    return pieces;
  }
  renderer->SetSharedMaterials(materials);
  pieces.left = &victim;
  return pieces;
}

}  // namespace Tavomir
