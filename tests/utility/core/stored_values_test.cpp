#include <gtest/gtest.h>

#include "engine/content/Content.h"
#include "engine/content/Instantiate.h"
#include "engine/reflect/Describe.h"
#include "tests/TestRuntime.h"
#include "utility/core/ComparisonOperator.h"
#include "utility/core/EnumChanceDistribution.h"
#include "utility/core/ExpressionValue.h"
#include "utility/core/IncrementValue.h"
#include "utility/core/LineEquation.h"
#include "utility/core/Padding.h"
#include "utility/core/SerializableDictionary.h"
#include "utility/core/TwoWayConnection.h"

using namespace ElbrinExtra;  // NOLINT

namespace {

struct Shelf : engine::Component {
  DESCRIBED(Shelf, engine::Component)

  IncrementValue price;
  ExpressionValue formula;
  Padding margins;
  NumericComparison comparison;
  LineEquation line;
  TwoWayConnection<std::string, std::int32_t> places;
  SerializableDictionary<std::int32_t, std::string> labels;
  EnumChanceDistribution<ComparisonOperator> chances;
};

DESCRIBE(Shelf) {
  type.Field<&Shelf::price>("price");
  type.Field<&Shelf::formula>("formula");
  type.Field<&Shelf::margins>("margins");
  type.Field<&Shelf::comparison>("comparison");
  type.Field<&Shelf::line>("line");
  type.Field<&Shelf::places>("places");
  type.Field<&Shelf::labels>("labels");
  type.Field<&Shelf::chances>("chances");
}

/// Its last key, 4, stands in bucket 1 before or after 1.
std::string FileWith(int firstOfBucket1) {
  return engine::Format(R"(!Template
components:
  - !Shelf
    price: {{ type: Mult, start: 2, delta: 3, clampType: Max, range: {{ a: 0, b: 50 }} }}
    formula: {{ expression: 2*x+1 }}
    margins: {{ top: 1, left: 2 }}
    comparison: {{ a: 1, b: 2, comp: Less }}
    line: {{ point: [0, 10, 0], direction: [0, -1, 1] }}
    places: {{ t1s: [saw, axe], t2s: [3, 5] }}
    chances: {{ fulfill: true, keys: [Less, Equal], values: [0.25] }}
    labels:
      table:
        buckets: [-1, {0}, -1]
        hashCodes: [1, 4, 0]
        next: [-1, 0, 0]
        count: 2
        keys: [1, 4, 0]
        values: [pine, oak, '']
)",
                        firstOfBucket1);
}

}  // namespace

TEST(StoredValues, AreReadFromFiles) {
  TestRuntime game;
  auto& content = engine::Content::Current();
  ASSERT_TRUE(content.Load({{"shelf", "shelf.yaml", FileWith(1)}})) << content.Errors().front();
  const auto* shelf = engine::Instantiate(*content.Get<engine::SceneObject>("shelf"))->Get<Shelf>();
  EXPECT_EQ(shelf->price.GetValue(2), 18);
  EXPECT_EQ(shelf->price.GetValue(9), 50);
  EXPECT_EQ(shelf->formula.GetValue(3), 7);
  EXPECT_EQ(shelf->margins, Padding(1, 0, 2, 0));
  EXPECT_TRUE(shelf->comparison.IsTrue());
  EXPECT_EQ(shelf->line.Evaluate(10), glm::vec3(0, 0, 10));
  EXPECT_EQ(shelf->places.Get(5), "axe");
  EXPECT_EQ(shelf->labels.Get(1), "pine");
  EXPECT_EQ(shelf->labels.Get(4), "oak");
  EXPECT_EQ(shelf->chances.Evaluate(0.25f), ComparisonOperator::Less);
  EXPECT_EQ(shelf->chances.Evaluate(0.5f), ComparisonOperator::Equal);
}

TEST(StoredValues, ATableThatDoesNotHoldTogetherIsAnErrorOfItsFile) {
  TestRuntime game;
  auto& content = engine::Content::Current();
  ASSERT_FALSE(content.Load({{"shelf", "shelf.yaml", FileWith(0)}}));
  EXPECT_NE(content.Errors().front().find("does not hold together"), std::string::npos);
}
