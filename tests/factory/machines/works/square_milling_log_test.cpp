/*
 * Drives a SquareMillingLog through its progress record and checks how it looks after each
 * quarter: a side goes, the body turns, and at the end the core remains. The fixture builds a log
 * with both kinds of appearance, separate side objects and a whole mesh to be cut, and useBarks
 * chooses between them. The tests set progress on the shared record and let the game run 0.6 s,
 * long enough for the turn and the fall to finish.
 */
#include "factory/machines/works/SquareMillingLog.h"

#include <gtest/gtest.h>

#include "app/world/GameConfig.h"

#include "engine/render/MeshRenderer.h"
#include "factory/logistics/PackageData.h"
#include "tests/factory/machines/TestFloor.h"

using namespace engine;

namespace {

struct SquareLogs : testing::Test {
  /// A log of the game with a side of each kind, on some works.
  SquareMillingLog& Place(bool useBarks) {
    works = Spawn("works");
    SceneObject* object = Spawn("log", works);
    object->SetLocalPosition({0, 1, 0});
    body = Spawn("body", object);
    auto* log = object->Add<SquareMillingLog>([&](SquareMillingLog& one) {
      one.body = body;
      one.useBarks = useBarks;
      for (int i = 0; i < 4; ++i) one.barks.push_back(Spawn("side", body));
      one.log = Spawn("whole", body);
      one.log->SetActive(false);
      one.log->Add<MeshRenderer>()->SetSharedMesh(Box());
      one.core = Spawn("core", body);
    });
    // The record is kept so that a test can change the progress directly, without a machine.
    log->Setup(record = Make<ProgressPackageData>());
    return *log;
  }
  /// As high as a log of the configuration.
  static Mesh* Box() {
    auto* mesh = TestFactory::Make<Mesh>();
    const float h = GameConfig::Instance().LogDiameter() / 2;
    MeshData& data = mesh->Change();
    // A flat square is enough, because the tests measure just its width and height. Its edge is
    // 2h, the whole diameter.
    data.positions = {{-h, -h, 0}, {h, -h, 0}, {h, h, 0}, {-h, h, 0}};
    data.triangles = {{0, 2, 1, 0, 3, 2}};
    return mesh;
  }
  int Sides() const {
    int count = 0;
    // A fallen side no longer counts, whether it was switched off or moved away from the body.
    for (const SceneObject* child : body->Children()) count += child->Name() == "side" && child->IsActive();
    return count;
  }

  TestFloor game;
  SceneObject *works = nullptr, *body = nullptr;
  std::shared_ptr<ProgressPackageData> record;
};

}  // namespace

TEST_F(SquareLogs, LoseTheirSidesAndTurnTheNextOneUp) {
  Place(/*useBarks=*/true);
  EXPECT_EQ(Sides(), 4);
  for (int gone = 1; gone <= 4; ++gone) {
    record->SetProgress(static_cast<float>(gone) / 4);
    EXPECT_EQ(Sides(), 4 - gone);
    // Beside the log, the works have the falling side as a second child; 0.6 s later it is gone.
    EXPECT_EQ(works->Children().size(), 2u) << "it falls";
    game.Run(0.6);
    EXPECT_EQ(works->Children().size(), 1u) << "it lies on the floor";
    // Each loss turns the body a quarter. After an odd number its up axis is level and the product
    // is 0; after an even number it points up or down, hence the absolute value.
    EXPECT_NEAR(std::abs(glm::dot(body->Up(), engine::kUp)), gone % 2 ? 0 : 1, 1e-3f);
  }
  record->SetProgress(0);
  EXPECT_EQ(Sides(), 4) << "other works begin anew";
}

TEST_F(SquareLogs, AreCutWhereTheyHaveNoSidesOfTheirOwn) {
  const SquareMillingLog& log = Place(/*useBarks=*/false);
  const auto height = [this] {
    const auto* shown = body->GetInChildren<MeshRenderer>();
    // Without an active renderer the size is zero, so a missing mesh fails the comparison and does
    // not crash the test.
    return shown ? shown->WorldBounds().size : glm::vec3(0);
  };
  const float diameter = GameConfig::Instance().LogDiameter();
  EXPECT_NEAR(height().y, diameter, 1e-4f);
  record->SetProgress(0.25f);
  game.Run(0.6);
  // A quarter of progress takes a tenth off the diameter. The turn has brought the cut direction
  // from y to x, so the loss is measured along x.
  EXPECT_NEAR(height().x, diameter * 0.9f, 1e-4f) << "the cut side has turned away";
  EXPECT_FALSE(log.core->IsActive());
  for (const float progress : {0.5f, 0.75f, 1.0f}) {
    record->SetProgress(progress);
    game.Run(0.6);
  }
  EXPECT_TRUE(log.core->IsActive());
  // The core has no renderer in this fixture, so finding none means that the cut mesh is no longer
  // shown.
  EXPECT_FALSE(body->GetInChildren<MeshRenderer>()) << "the core stands for it";
}
