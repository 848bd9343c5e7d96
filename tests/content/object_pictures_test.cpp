#include <gtest/gtest.h>

#include "app/world/UniverseController.h"
#include "engine/render/ScalableImage.h"
#include "factory/machines/MachineData.h"
#include "tests/content/TestGame.h"
#include "tests/content/YardCamera.h"
#include "utility/presentation/ObjectPicture.h"

using ElbrinExtra::ObjectPicture;

/// With PICTURES=1 also leaves them, in the folder of the build.
TEST(ObjectPictures, ShowEveryMachineInEachStageAndAllWhoWork) {
  TestGame game;
  game.Spawn<UniverseController>();
  game.Run(0.2);
  const YardCamera camera(WorldVisual::Active()->Owner(), {540, 960});
  std::map<std::string, ObjectPicture*> pictures;
  for (const MachineData* machine : WorldExtensions::GetAllMachines(*game.main)) {
    for (std::size_t stage = 0; stage < machine->generations.size(); ++stage) {
      auto* picture =
          dynamic_cast<ObjectPicture*>(machine->GetMachineIcon(static_cast<std::int32_t>(stage), true));
      ASSERT_TRUE(picture) << machine->DisplayName();
      pictures[picture->subject->Name() + "-" + std::to_string(stage + 1)] = picture;
    }
  }
  for (const std::string name : {"log-truck", "forklift", "woodcutter", "planter"})
    pictures[name] = engine::Content::Current().Get<ObjectPicture>("pictures/" + name);
  EXPECT_EQ(pictures.size(), 17u);

  for (const auto& [name, picture] : pictures) EXPECT_FALSE(picture->Drawing());
  for (std::size_t i = 0; i < pictures.size(); ++i) game.Step(0.02f);
  for (const auto& [name, picture] : pictures) {
    const engine::Texture* taken = picture->GetTexture();
    ASSERT_TRUE(taken) << name;
    const auto seen = std::count_if(taken->Pixels().begin(), taken->Pixels().end(),
                                    [](engine::Color32 pixel) { return pixel.a > 0; });
    EXPECT_GT(static_cast<std::size_t>(seen), taken->Pixels().size() / 6) << name;
    if (std::getenv("PICTURES")) {
      std::filesystem::create_directories("pictures");
      engine::WriteFile("pictures/" + name + ".png", engine::EncodePng(*taken));
    }
  }
}
