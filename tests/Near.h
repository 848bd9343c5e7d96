#pragma once
#include <gtest/gtest.h>

#include <glm/geometric.hpp>
#include <vector>

namespace glm {
template <length_t L, class T, qualifier Q> void PrintTo(const vec<L, T, Q>& v, std::ostream* out) {
  for (length_t i = 0; i < L; ++i) *out << (i ? ", " : "(") << v[i];
  *out << ')';
}
}  // namespace glm

/// Vectors that are equal up to rounding: EXPECT_TRUE(Near(point, {1, 2, 3})).
template <glm::length_t L>
testing::AssertionResult Near(const glm::vec<L, float>& a, const std::type_identity_t<glm::vec<L, float>>& b,
                              float tolerance = 1e-5f) {
  if (glm::distance(a, b) <= tolerance) return testing::AssertionSuccess();
  return testing::AssertionFailure() << testing::PrintToString(a) << " is not " << testing::PrintToString(b);
}
template <glm::length_t L>
testing::AssertionResult Near(const std::vector<glm::vec<L, float>>& a,
                              const std::type_identity_t<std::vector<glm::vec<L, float>>>& b,
                              float tolerance = 1e-5f) {
  bool near = a.size() == b.size();
  for (std::size_t i = 0; near && i < a.size(); ++i) near = glm::distance(a[i], b[i]) <= tolerance;
  if (near) return testing::AssertionSuccess();
  return testing::AssertionFailure() << testing::PrintToString(a) << " is not " << testing::PrintToString(b);
}
