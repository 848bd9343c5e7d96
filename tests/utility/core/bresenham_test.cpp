#include "utility/core/Bresenham.h"

#include <algorithm>

#include "tests/Near.h"

using namespace ElbrinExtra::Bresenham;
using Cells = std::vector<glm::ivec2>;

TEST(Bresenham, ListsTheCellsInWalkingOrder) {
  EXPECT_EQ(SegmentCoordinates({0, 0}, {3, 1}), (Cells{{0, 0}, {1, 0}, {2, 1}, {3, 1}}));
  EXPECT_EQ(SegmentCoordinates({0, 0}, {-2, 3}), (Cells{{0, 0}, {-1, 1}, {-1, 2}, {-2, 3}}));
  EXPECT_EQ(SegmentCoordinatesAA({0, 0}, {3, 1}), (Cells{{0, 0}, {1, 0}, {1, 1}, {2, 0}, {2, 1}, {3, 1}}));
  EXPECT_EQ(SegmentCoordinatesAA({0, 0}, {-2, 3}),
            (Cells{{0, 0}, {0, 1}, {-1, 1}, {-1, 2}, {-2, 2}, {-2, 3}}));
  EXPECT_EQ(SegmentCoordinatesAA({0, 0}, {2, 2}), (Cells{{0, 0}, {1, 1}, {2, 2}}));
  EXPECT_EQ(SegmentCoordinatesAA({0, 0}, {0, 3}), (Cells{{0, 0}, {0, 1}, {0, 2}, {0, 3}}));
}

TEST(Bresenham, ReachesEveryCellWithoutAGap) {
  const glm::ivec2 from(3, -2);
  for (int x = -12; x <= 12; ++x) {
    for (int y = -12; y <= 12; ++y) {
      const glm::ivec2 to = from + glm::ivec2(x, y);
      const Cells thin = SegmentCoordinates(from, to), smooth = SegmentCoordinatesAA(from, to);
      ASSERT_EQ(thin.size(), static_cast<std::size_t>(std::max(std::abs(x), std::abs(y)) + 1));
      for (std::size_t i = 1; i < thin.size(); ++i) {
        const glm::ivec2 step = glm::abs(thin[i] - thin[i - 1]);
        ASSERT_EQ(std::max(step.x, step.y), 1);
      }
      ASSERT_EQ(thin.front(), from);
      ASSERT_EQ(thin.back(), to);
      ASSERT_EQ(smooth.front(), from);
      ASSERT_EQ(smooth.back(), to);
    }
  }
}
