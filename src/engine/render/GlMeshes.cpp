/*
 * Keeps meshes in OpenGL buffers and binds them for drawing. Bind finds the copy by the mesh's
 * slot, and uploads a body only when it is first used or the mesh has changed. On the way, equal
 * corners are united and the triangles' indices are rewritten to match. Sweep and the destructor
 * delete OpenGL objects, so they need the context as much as Bind does.
 */
#include "engine/render/GlMeshes.h"

#include <cmath>
#include <cstddef>
#include <string_view>

#include "engine/render/Texture.h"

namespace engine {
namespace {

struct Corner {
  glm::vec3 position;
  std::uint32_t normal;  // three times ten bits
  Color32 color;
  glm::vec2 texCoord;
};

// Negative parts wrap into ten bits as two's complement: -1 becomes -511, stored as 513. The parts
// must stay within -1 to 1, or they wrap to another direction.
std::uint32_t Pack(glm::vec3 normal) {
  const auto bits = [](float x) { return static_cast<std::uint32_t>(std::lround(x * 511)) & 1023u; };
  return bits(normal.x) | bits(normal.y) << 10 | bits(normal.z) << 20;
}

// The positions decide how many corners there are; shorter lists of normals, colours or
// coordinates are filled up with defaults.
std::vector<Corner> Corners(const MeshData& data) {
  std::vector<Corner> corners(data.positions.size());
  const std::vector<glm::vec2>& texCoords = data.texCoords[0];
  for (std::size_t i = 0; i < corners.size(); ++i) {
    corners[i].position = data.positions[i];
    corners[i].normal = i < data.normals.size() ? Pack(data.normals[i]) : 0;
    corners[i].color = i < data.colors.size() ? ToColor32(data.colors[i]) : Color32();
    corners[i].texCoord = i < texCoords.size() ? texCoords[i] : glm::vec2(0);
  }
  return corners;
}

template <class T>
void SetAttribute(GLuint index, GLint size, GLenum type, bool normalized, std::size_t offset) {
  glEnableVertexAttribArray(index);
  glVertexAttribPointer(index, size, type, normalized, sizeof(T), reinterpret_cast<const void*>(offset));
}

template <class T> void Upload(GLenum buffer, const std::vector<T>& data) {
  glBufferData(buffer, static_cast<GLsizeiptr>(data.size() * sizeof(T)), data.data(), GL_STATIC_DRAW);
}

/// Leaves one of equal corners, and tells for each where it stands now.
template <class T> std::vector<std::uint32_t> Unite(std::vector<T>& corners) {
  // Compares raw bytes, so 0 and -0 count as different, and T must have no padding.
  const auto bytes = [](const T& corner) {
    return std::string_view(reinterpret_cast<const char*>(&corner), sizeof corner);
  };
  std::unordered_map<std::string_view, std::uint32_t> known;
  std::vector<std::uint32_t> places;
  std::vector<T> different;
  for (const T& corner : corners) {
    const auto [found, isNew] =
        known.try_emplace(bytes(corner), static_cast<std::uint32_t>(different.size()));
    if (isNew) different.push_back(corner);
    places.push_back(found->second);
  }
  // Corners A, B, A become A, B with places 0, 1, 0. The keys of known point into the old corners,
  // so these are replaced only after the last lookup.
  corners = std::move(different);
  return places;
}

}  // namespace

GlMeshes::~GlMeshes() {
  for (auto& [slot, copy] : copies_) Free(copy);
}

void GlMeshes::Free(const Copy& copy) {
  for (const Body& body : copy.bodies) {
    glDeleteVertexArrays(1, &body.layout);
    glDeleteBuffers(1, &body.vertices);
    glDeleteBuffers(1, &body.indices);
  }
}

void GlMeshes::Sweep() {
  std::erase_if(copies_, [](const auto& entry) {
    if (entry.second.life.IsAlive()) return false;
    Free(entry.second);
    return true;
  });
}

const GlMeshes::Body& GlMeshes::Bind(const Mesh& mesh, Use use) {
  Copy& copy = copies_[mesh.GetLife().slot];
  const MeshData& data = mesh.Data();
  // A slot can pass to another mesh, which the life reveals; the revision reveals new data in the
  // same mesh.
  if (copy.life != mesh.GetLife() || copy.revision != mesh.Revision()) {
    copy.life = mesh.GetLife();
    copy.revision = mesh.Revision();
    // An empty list marks a body as out of date. Its OpenGL names stay and are filled again.
    for (Body& body : copy.bodies) body.subMeshes.clear();
  }
  Body& body = copy.bodies[static_cast<int>(use)];
  if (!body.layout) {
    glGenVertexArrays(1, &body.layout);
    glGenBuffers(1, &body.vertices);
    glGenBuffers(1, &body.indices);
  }
  glBindVertexArray(body.layout);
  // One entry for each list of triangles means that the upload is done.
  if (body.subMeshes.size() == data.triangles.size()) return body;

  glBindBuffer(GL_ARRAY_BUFFER, body.vertices);
  std::vector<std::uint32_t> places;
  // Shadows need positions alone, so corners that differ only in normal, colour or coordinates
  // become one: a cube with 24 corners keeps 8.
  if (use == Use::Shadow) {
    std::vector<glm::vec3> corners = data.positions;
    places = Unite(corners);
    Upload(GL_ARRAY_BUFFER, corners);
    SetAttribute<glm::vec3>(0, 3, GL_FLOAT, false, 0);
  } else {
    std::vector<Corner> corners = Corners(data);
    places = Unite(corners);
    Upload(GL_ARRAY_BUFFER, corners);
    SetAttribute<Corner>(0, 3, GL_FLOAT, false, offsetof(Corner, position));
    // This packed type demands four parts, though Pack leaves the fourth at 0.
    SetAttribute<Corner>(1, 4, GL_INT_2_10_10_10_REV, true, offsetof(Corner, normal));
    SetAttribute<Corner>(2, 4, GL_UNSIGNED_BYTE, true, offsetof(Corner, color));
    SetAttribute<Corner>(3, 2, GL_FLOAT, false, offsetof(Corner, texCoord));
  }

  std::vector<std::uint32_t> indices;
  for (const std::vector<std::uint32_t>& triangles : data.triangles) {
    const std::size_t first = indices.size();
    for (const std::uint32_t corner : triangles) {
      if (corner < places.size()) indices.push_back(places[corner]);
    }
    // The count is cut to whole triangles, 7 indices to 6. The offset is in bytes: a sub-mesh that
    // starts at index 6 gets 24.
    body.subMeshes.push_back({static_cast<GLsizei>((indices.size() - first) / 3 * 3),
                              reinterpret_cast<const void*>(first * sizeof(std::uint32_t))});
  }
  // The bound vertex array remembers this buffer, so a later Bind needs only the array.
  glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, body.indices);
  Upload(GL_ELEMENT_ARRAY_BUFFER, indices);
  return body;
}

}  // namespace engine
