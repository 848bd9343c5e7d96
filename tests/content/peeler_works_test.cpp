#include <gtest/gtest.h>

#include "factory/logistics/APackage.h"
#include "factory/machines/works/MachineWorker.h"
#include "factory/machines/works/PeelingLog.h"
#include "factory/machines/works/PeelingMachineGen_01.h"
#include "tests/content/WorksFloor.h"

namespace {

struct PeelerFloor : WorksFloor {
  static MachineData& Peeler(const Corvane::Idle::World& world) {
    return *WorldExtensions::GetMainMachines(world).front();
  }
  explicit PeelerFloor(const char* works, double seconds = 12)
      : WorksFloor(Peeler, works, engine::TypeOf<::Log>(), seconds) {}

  /// What the logs can still give, each so many pieces.
  int PiecesLeft(int pieces) const {
    int sum = pieces * static_cast<int>(machine->Src()->Data()->Packages().size());
    for (const auto& record : data->Packages()) {
      const auto log = std::dynamic_pointer_cast<ProgressPackageData>(record);
      sum += log->Progress() == PeelingLog::kHalfHasLeft ? 1 : pieces;
    }
    return sum;
  }

  void InterruptAndCount(int pieces) {
    engine::Random random(5);
    for (int i = 0; i < 1000; ++i) {
      isTaking = random.Range(0, 3) > 0;  // else what is made has to wait for room
      Work(random.Range(0.0f, 20.0f));
      Interrupt(random, {6, 24});
      isTaking = true;
      Take();
      ASSERT_EQ(taken + PiecesLeft(pieces), pieces * brought) << "after " << i;
    }
    const int before = taken;
    Work(60);
    EXPECT_GT(taken, before + 3) << "they go on";
  }
};

constexpr const char* kPeelerStages[] = {"worlds/main/works/peeler-by-hand", "worlds/main/works/peeler-fed",
                                         "worlds/main/works/peeler-with-motor"};

}  // namespace

class PeelerWorks : public testing::TestWithParam<const char*> {};
INSTANTIATE_TEST_SUITE_P(Stages, PeelerWorks, testing::ValuesIn(kPeelerStages));

TEST_P(PeelerWorks, LoseNothingWhenTheyAreInterrupted) {
  PeelerFloor game(GetParam());
  game.InterruptAndCount(/*pieces=*/1);
}

TEST_P(PeelerWorks, ArePaidOnceForEachLog) {
  PeelerFloor game(GetParam());
  const double pays = game.CountPays();
  EXPECT_NEAR(pays, game.taken + 0.5, 0.51) << "the one at work may be paid for";
}

TEST(PeelerWorks, SawLogsInTwoHalves) {
  PeelerFloor game(kPeelerStages[0]);
  engine::Content::Current().Get<PeelingMachineGen_01>(kPeelerStages[0])->NoCutting = false;
  game.machine->Setup(game.data);
  game.Work(60);
  EXPECT_GT(game.taken, 4);
  game.InterruptAndCount(/*pieces=*/2);
}

/// With PICTURES=1 also leaves some, in the folder of the build.
TEST_P(PeelerWorks, WalkAroundTheBench) {
  PeelerFloor game(GetParam());
  std::optional<WorksCamera> camera;
  if (std::getenv("PICTURES")) camera.emplace(*game.floor);
  const std::string name = std::string(GetParam()).substr(18);
  for (int frame = 0; frame < 900 && !HasFailure(); ++frame) {
    game.Work(WorksFloor::kFrame / 2);
    for (const auto* worker : game.machine->Owner().GetAllInChildren<MachineWorker>()) {
      const glm::vec3 place = worker->Owner().Position();
      EXPECT_FALSE(std::abs(place.x) < 0.5f && std::abs(place.z) < 1.3f)
          << worker->Name() << " stands in the bench at " << place.x << ' ' << place.z << ", frame " << frame;
    }
    if (camera && frame % 20 == 10) {
      camera->TakePicture("works/" + name + "-" + std::to_string(100 + frame / 20) + ".png");
    }
  }
}
