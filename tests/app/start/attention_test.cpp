#include "app/start/Attention.h"

#include "app/view/WorldCam.h"
#include "app/world/WorldVisual.h"
#include "engine/input/Input.h"
#include "tests/app/start/StartedGame.h"
#include "ui/framework/sheets/SheetController.h"

TEST(Attention, ComesBackAtOnceWithATouchAScreenOrAJourney) {
  StartedGame game;
  game.Begin();
  Attention attention;
  const auto lasts = [&] {
    game.Step(StartedGame::kFrame);
    return attention.Lasts();
  };
  engine::Input& input = engine::Input::Current();
  const struct {
    const char* what;
    std::function<void()> happen;
  } cases[] = {
      {"a mouse that moves",
       [&] {
         input.Move({40, 50});
       }},
      {"a wheel",
       [&] {
         input.Scroll({0, 1});
       }},
      {"a popup", [] { Corvane::PopupController::Instance()->ShowQuitGamePopup(); }},
      {"its end", [] { Corvane::PopupController::Instance()->Container()->Current()->Dismiss(true); }},
      {"a journey",
       [] {
         WorldVisual::Active()->Cam()->MoveTo({20, 0, 20});
       }},
      {"a finger", [&] {
         input.Press({540, 900});
       }}};
  for (const auto& [what, happen] : cases) {
    int frames = 0;
    while (lasts() && frames < 1200) ++frames;
    EXPECT_LT(frames, 1200) << "before " << what;
    happen();
    EXPECT_TRUE(lasts()) << what;
  }
}
