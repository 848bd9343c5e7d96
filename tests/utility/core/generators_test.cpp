#include "engine/base/Random.h"
#include "tests/Near.h"
#include "utility/core/BasicGenerator.h"
#include "utility/core/DrawingGenerator.h"

using namespace ElbrinExtra::BasicGenerator;
using glm::vec2;
using glm::vec3;

TEST(SeparatedPositions, KeepAwayFromEachOtherAndFromOthers) {
  const std::vector<vec3> tries{{0, 0, 0}, {1, 0, 0}, {9, 0, 0}, {8, 0, 0}, {1, 1, 0}, {4, 0, 0}};
  std::size_t drawn = 0;
  const auto next = [&] { return tries.at(drawn++); };
  // The second is the first that is far enough, the third the best of three, none of which is.
  EXPECT_EQ(GenerateSeparatedPositions(next, 3, 6, 3), (std::vector<vec3>{{0, 0, 0}, {9, 0, 0}, {4, 0, 0}}));
  EXPECT_EQ(drawn, 6u);

  drawn = 0;
  const std::vector<vec3> avoid{{0, 0, 0}};
  EXPECT_EQ(GenerateSeparatedPositions(next, 1, 2, 10, avoid), (std::vector<vec3>{{9, 0, 0}}));
  EXPECT_TRUE(GenerateSeparatedPositions(nullptr, 0).empty());
}

TEST(SeparatedPositions, GiveUpAfterTheirTries) {
  int drawn = 0;
  const auto same = [&drawn] {
    ++drawn;
    return vec3(1, 0, 0);
  };
  EXPECT_EQ(GenerateSeparatedPositions(same, 3, 2, 10), std::vector<vec3>(3, vec3(1, 0, 0)));
  EXPECT_EQ(drawn, 21);
}

TEST(SpherePositions, SpreadFromPoleToPole) {
  EXPECT_TRUE(GenerateEvenlySpaceSpherePositions(0).empty());
  EXPECT_TRUE(Near(GenerateEvenlySpaceSpherePositions(1), {{1, 0, 0}}));
  const std::vector<vec3> many = GenerateEvenlySpaceSpherePositions(200);
  for (std::size_t i = 0; i < many.size(); ++i) {
    ASSERT_NEAR(glm::length(many[i]), 1, 1e-5f);
    float nearest = 2;
    for (std::size_t j = 0; j < many.size(); ++j) {
      if (j != i) nearest = std::min(nearest, glm::distance(many[i], many[j]));
    }
    ASSERT_GT(nearest, 0.15f);  // a square of its share of the sphere has sides of 0.25
    ASSERT_LT(nearest, 0.3f);
  }
}

TEST(GroupByProximity, SplitsAtLargeGaps) {
  using Groups = std::vector<std::vector<char>>;
  OrderedMap<char, float> values;
  EXPECT_EQ(GroupByProximity(values), Groups{});
  values['a'] = 5;
  EXPECT_EQ(GroupByProximity(values), (Groups{{}, {'a'}}));
  values['b'] = 5;
  EXPECT_EQ(GroupByProximity(values), (Groups{{}, {'a'}, {'b'}}));

  values['d'] = 10;
  values['c'] = 1.2f;
  values['a'] = 1;
  values['b'] = 1.1f;
  EXPECT_EQ(GroupByProximity(values), (Groups{{'a', 'b', 'c'}, {'d'}}));
}

TEST(CrossedRect, HasItsEdgesAndThenItsDiagonals) {
  using ElbrinExtra::DrawingGenerator::GenerateCrossedRectLines;
  using Lines = std::vector<std::pair<vec2, vec2>>;
  const Lines edges{{{0, 0}, {0, 1}}, {{0, 1}, {2, 1}}, {{2, 1}, {2, 0}}, {{2, 0}, {0, 0}}};
  Lines all = edges;
  all.insert(all.end(), {{{0, 1}, {0, 1}}, {{1, 1}, {0, 0}}, {{2, 1}, {1, 0}}, {{2, 0}, {2, 0}}});
  EXPECT_EQ(GenerateCrossedRectLines({0, 0}, {2, 1}, 1, 0), all);
  EXPECT_EQ(GenerateCrossedRectLines({0, 0}, {2, 1}, 1, -3), all);
  for (const float spacing : {0.0f, -1.0f, 1e-9f}) {
    EXPECT_EQ(GenerateCrossedRectLines({0, 0}, {2, 1}, spacing, 0), edges);
  }
}

TEST(CrossedRect, LeavesNoDiagonalOut) {
  engine::Random random(2);
  for (int i = 0; i < 200; ++i) {
    const vec2 from(random.Range(-50.0f, 50.0f), random.Range(-50.0f, 50.0f));
    const vec2 size(random.Range(1.0f, 20.0f), random.Range(1.0f, 20.0f));
    const float spacing = random.Range(0.3f, 1.0f);
    const auto lines =
        ElbrinExtra::DrawingGenerator::GenerateCrossedRectLines(from, from + size, spacing, spacing / 2);
    // Half a step from the corner on, so that none begins or ends at it by chance.
    const float expected = std::floor((size.x + size.y) / spacing + 0.5f);
    ASSERT_NEAR(static_cast<float>(lines.size() - 4), expected, 1);
    for (std::size_t line = 5; line < lines.size(); ++line) {
      const vec2 along = lines[line].first - lines[line].second;
      ASSERT_NEAR(along.x, along.y, 1e-3f);
    }
  }
}
