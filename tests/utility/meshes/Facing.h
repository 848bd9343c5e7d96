#pragma once
#include <gtest/gtest.h>

#include "engine/base/Vectors.h"
#include "engine/render/Mesh.h"

/// Fails where a triangle does not face as its normals point. Gives the area of all.
inline float CheckFaces(const engine::MeshData& data) {
  float area = 0;
  for (const auto& corners : data.triangles) {
    for (std::size_t i = 0; i + 2 < corners.size(); i += 3) {
      const glm::vec3 a = data.positions[corners[i]], b = data.positions[corners[i + 1]],
                      c = data.positions[corners[i + 2]];
      const glm::vec3 front = glm::cross(b - a, c - a);
      area += glm::length(front) / 2;
      for (std::size_t k = 0; k < 3; ++k)
        EXPECT_GE(glm::dot(front, data.normals[corners[i + k]]), -1e-6f) << "triangle " << i / 3;
    }
  }
  return area;
}
