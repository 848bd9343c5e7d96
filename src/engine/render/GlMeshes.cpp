#include "engine/render/GlMeshes.h"

#include <cmath>
#include <cstddef>

#include "engine/render/Texture.h"

namespace engine {
namespace {

struct Corner {
  glm::vec3 position;
  std::uint32_t normal;  // three times ten bits
  Color32 color;
  glm::vec2 texCoord;
};

std::uint32_t Pack(glm::vec3 normal) {
  const auto bits = [](float x) { return static_cast<std::uint32_t>(std::lround(x * 511)) & 1023u; };
  return bits(normal.x) | bits(normal.y) << 10 | bits(normal.z) << 20;
}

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

void SetAttribute(GLuint index, GLint size, GLenum type, bool normalized, std::size_t offset) {
  glEnableVertexAttribArray(index);
  glVertexAttribPointer(index, size, type, normalized, sizeof(Corner), reinterpret_cast<const void*>(offset));
}

template <class T> void Upload(GLenum buffer, const std::vector<T>& data) {
  glBufferData(buffer, static_cast<GLsizeiptr>(data.size() * sizeof(T)), data.data(), GL_STATIC_DRAW);
}

}  // namespace

GlMeshes::~GlMeshes() {
  for (auto& [slot, copy] : copies_) Free(copy);
}

void GlMeshes::Free(const Copy& copy) {
  glDeleteVertexArrays(1, &copy.layout);
  glDeleteBuffers(1, &copy.vertices);
  glDeleteBuffers(1, &copy.indices);
}

void GlMeshes::Sweep() {
  std::erase_if(copies_, [](const auto& entry) {
    if (entry.second.life.IsAlive()) return false;
    Free(entry.second);
    return true;
  });
}

const GlMeshes::Copy& GlMeshes::Bind(const Mesh& mesh) {
  Copy& copy = copies_[mesh.GetLife().slot];
  if (!copy.layout) {
    glGenVertexArrays(1, &copy.layout);
    glGenBuffers(1, &copy.vertices);
    glGenBuffers(1, &copy.indices);
  }
  glBindVertexArray(copy.layout);
  const MeshData& data = mesh.Data();
  if (copy.life == mesh.GetLife() && copy.revision == mesh.Revision()) return copy;
  copy.life = mesh.GetLife();
  copy.revision = mesh.Revision();

  const std::vector<Corner> corners = Corners(data);
  glBindBuffer(GL_ARRAY_BUFFER, copy.vertices);
  Upload(GL_ARRAY_BUFFER, corners);
  SetAttribute(0, 3, GL_FLOAT, false, offsetof(Corner, position));
  SetAttribute(1, 4, GL_INT_2_10_10_10_REV, true, offsetof(Corner, normal));
  SetAttribute(2, 4, GL_UNSIGNED_BYTE, true, offsetof(Corner, color));
  SetAttribute(3, 2, GL_FLOAT, false, offsetof(Corner, texCoord));

  std::vector<std::uint32_t> indices;
  copy.subMeshes.clear();
  for (const std::vector<std::uint32_t>& triangles : data.triangles) {
    const std::size_t first = indices.size();
    for (const std::uint32_t corner : triangles) {
      if (corner < corners.size()) indices.push_back(corner);
    }
    copy.subMeshes.push_back({static_cast<GLsizei>((indices.size() - first) / 3 * 3),
                              reinterpret_cast<const void*>(first * sizeof(std::uint32_t))});
  }
  glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, copy.indices);
  Upload(GL_ELEMENT_ARRAY_BUFFER, indices);
  return copy;
}

}  // namespace engine
