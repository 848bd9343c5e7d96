#include <gtest/gtest.h>

#include <random>

#include "app/world/LifecycleHelper.h"
#include "engine/canvas/Button.h"
#include "engine/platform/SaveFolder.h"
#include "screens/developer/ToolPage.h"
#include "tests/screens/ScreenYard.h"
#include "utility/presentation/DebugCanvas.h"

using namespace engine;

namespace {

void ExpectNoErrors(ScreenYard& yard) {
  for (const std::string& error : yard.TakeErrors()) {
    const bool isRefusal = error.ends_with("Frame already shown");  // of a popup over one that stays on top
    if (!isRefusal) ADD_FAILURE() << error;
  }
}

}  // namespace

TEST(DeveloperTools, LeaveAGameThatCanBeSavedAndLoaded) {
  std::optional<TestSave> save;
  SecuredDouble gems;
  {
    ScreenYard yard;
    ElbrinExtra::DebugUtils::SetIsDeveloper(true);
    std::vector<Button*> presses;
    for (const ToolButton* tool : yard.Open({"screens/developer/panel"})->GetAllInChildren<ToolButton>()) {
      presses.insert(presses.end(), 100, tool->Owner().Get<Button>());
    }
    ASSERT_GT(presses.size(), 4000);
    std::shuffle(presses.begin(), presses.end(), std::mt19937(7));
    for (Button* button : presses) {
      button->OnPointerClick({});
      yard.Step(0.05f);
    }
    yard.Run(10);
    ExpectNoErrors(yard);
    gems = yard.main->Diamond();
    LifecycleHelper::SaveAllData();
    EXPECT_EQ(SaveFolder::Current().Failure(), "");
    save.emplace(yard.folder, yard.clock.UtcNow());
  }
  ScreenYard yard(&*save);
  yard.Run(10);
  ExpectNoErrors(yard);
  EXPECT_EQ(yard.main->Diamond(), gems);
}
