#include "factory/logistics/LocationData.h"

#include <gtest/gtest.h>

#include "tests/Near.h"

TEST(LocationData, TellsWhereSomethingStandsAndLooks) {
  EXPECT_FALSE(LocationData().isValid);
  const LocationData place({1, 2, 3}, {0, 90, 0}, {4, 5, 6});
  EXPECT_TRUE(place.isValid);
  EXPECT_TRUE(Near(place.Position(), {1, 2, 3}));
  EXPECT_TRUE(Near(place.EulerAngles(), {0, 90, 0}, 1e-3f));
  EXPECT_TRUE(Near(place.Forward(), {1, 0, 0}, 1e-5f)) << "whatever its size";
  const LocationData box(engine::Bounds{{0, 0, 0}, {1, 1, 1}});
  EXPECT_TRUE(box.isValid && box.bounds);
  EXPECT_EQ(box.Position(), glm::vec3(0));
}
