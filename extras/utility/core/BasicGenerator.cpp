#include "utility/core/BasicGenerator.h"

#include <cmath>
#include <glm/geometric.hpp>

namespace ElbrinExtra::BasicGenerator {

std::vector<glm::vec3> GenerateSeparatedPositions(const std::function<glm::vec3()>& genAPos, int count,
                                                  float dist, int maxTries,
                                                  std::span<const glm::vec3> extraAvoid) {
  std::vector<glm::vec3> taken(extraAvoid.begin(), extraAvoid.end());
  const auto distanceSquared = [](glm::vec3 a, glm::vec3 b) { return glm::dot(a - b, a - b); };
  for (int i = 0; i < count; ++i) {
    glm::vec3 chosen(0);
    double best = -1;
    for (int tries = 0; tries < std::max(1, maxTries); ++tries) {
      const glm::vec3 candidate = genAPos();
      double score = taken.empty() ? 0 : 1;
      for (const glm::vec3 other : taken) score *= distanceSquared(candidate, other);
      if (score > best) {
        chosen = candidate;
        best = score;
      }
      const auto isNear = [&](glm::vec3 other) { return distanceSquared(chosen, other) <= dist * dist; };
      if (std::ranges::none_of(taken, isNear)) break;
    }
    taken.push_back(chosen);
  }
  taken.erase(taken.begin(), taken.begin() + static_cast<std::ptrdiff_t>(extraAvoid.size()));
  return taken;
}

std::vector<glm::vec3> GenerateEvenlySpaceSpherePositions(int points) {
  constexpr float kGoldenTurn = 10.166408f;  // pi * (1 + sqrt 5): no two turns of the spiral line up
  std::vector<glm::vec3> positions;
  for (int i = 0; i < points; ++i) {
    const auto number = static_cast<float>(i);
    const float phi = std::acos((number + 0.5f) * -2 / static_cast<float>(points) + 1);
    const float theta = number * kGoldenTurn;
    positions.emplace_back(std::cos(theta) * std::sin(phi), std::sin(theta) * std::sin(phi), std::cos(phi));
  }
  return positions;
}

}  // namespace ElbrinExtra::BasicGenerator
