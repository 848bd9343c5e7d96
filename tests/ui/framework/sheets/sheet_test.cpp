#include <gtest/gtest.h>

#include "engine/canvas/Image.h"
#include "engine/reflect/Describe.h"
#include "tests/TestRuntime.h"
#include "ui/framework/sheets/Sheet.h"
#include "ui/framework/sheets/SheetController.h"

using namespace Corvane;

namespace {

struct Machine : ISheetData {
  DESCRIBED(Machine, ISheetData)
  std::shared_ptr<ISheetData> next;
  bool isNavigable = true;
  std::shared_ptr<ISheetData> Next() const override { return next; }
  bool Navigable() const override { return isNavigable; }
};
struct Peeler : Machine {
  DESCRIBED(Peeler, Machine)
};
DESCRIBE(Machine) {}
DESCRIBE(Peeler) {}

struct MachinePanel : Sheet<Machine> {
  DESCRIBED(MachinePanel, Sheet<Machine>)
};
struct PeelerPanel : Sheet<Peeler> {
  DESCRIBED(PeelerPanel, Sheet<Peeler>)
};
DESCRIBE(MachinePanel) {}
DESCRIBE(PeelerPanel) {}

struct Sheets : testing::Test {
  TestRuntime game;
  SheetController* sheets = nullptr;
  struct Ear : engine::Object {
    int shown = 0, dismissed = 0;
    void OnShow(ISheetData&) { ++shown; }
    void OnDismiss() { ++dismissed; }
  } ear;

  void SetUp() override {
    engine::SceneObject* root = engine::Spawn("sheets", nullptr, false);
    const auto rect = [root](const char* name) {
      return &engine::RectTransform::Need(*engine::Spawn(name, root));
    };
    sheets = root->Add<SheetController>();
    sheets->sheetContainer = rect("container");
    sheets->navigator = rect("arrows");
    sheets->blocker = rect("blocker")->Owner().Add<engine::Image>();
    engine::SceneObject* stock = engine::Spawn("templates", nullptr, false);
    sheets->sheetTemplates = {engine::Spawn("machine", stock), engine::Spawn("empty", stock),
                              engine::Spawn("peeler", stock)};
    sheets->sheetTemplates[0]->Add<MachinePanel>();
    sheets->sheetTemplates[2]->Add<PeelerPanel>();
    for (const auto& one : sheets->sheetTemplates) engine::RectTransform::Need(*one);
    root->SetActive(true);
    sheets->OnShow.Set<&Ear::OnShow>(&ear);
    sheets->OnDismiss.Set<&Ear::OnDismiss>(&ear);
  }
};

TEST_F(Sheets, ShowOnePanelAtATimeForExactlyItsData) {
  EXPECT_TRUE(game.HasLogged("Not valid found under empty"));
  EXPECT_FALSE(sheets->HandleEscape());
  sheets->Show(engine::Make<Machine>());
  EXPECT_TRUE(sheets->blocker->Enabled());
  const auto* machine = sheets->CurrentSheet();
  sheets->Show(engine::Make<Peeler>());
  ASSERT_NE(sheets->CurrentSheet(), machine);
  EXPECT_FALSE(machine->Target->Owner().ActiveSelf());
  EXPECT_EQ(ear.shown, 2);
  EXPECT_EQ(ear.dismissed, 0);

  const auto* peeler = sheets->CurrentSheet();
  game.Run(0.5, 0.05);
  EXPECT_TRUE(sheets->HandleEscape());
  EXPECT_EQ(ear.dismissed, 1);
  EXPECT_FALSE(sheets->Showing());
  EXPECT_FALSE(sheets->blocker->Enabled());
  EXPECT_TRUE(peeler->Target->Owner().ActiveSelf()) << "it slides away first";
  game.Run(0.5, 0.05);
  EXPECT_FALSE(peeler->Target->Owner().ActiveSelf());
  sheets->Dismiss(true);
  EXPECT_EQ(ear.dismissed, 1);
}

TEST_F(Sheets, LeadToTheirNeighbours) {
  const auto one = engine::Make<Machine>(), two = engine::Make<Machine>();
  sheets->Show(one);
  EXPECT_EQ(sheets->NextBtnColor().a, 0);
  one->next = two;
  two->isNavigable = false;
  EXPECT_FLOAT_EQ(sheets->NextBtnColor().a, 0.4f);
  two->isNavigable = true;
  EXPECT_EQ(sheets->NextBtnColor().a, 1);
  sheets->Next();
  EXPECT_EQ(sheets->CurrentSheet()->Data, two);
  sheets->Next();
  EXPECT_EQ(sheets->CurrentSheet()->Data, two);
}

TEST_F(Sheets, ComeInWhereverTheyAreOpened) {
  struct Opener : engine::Object {
    explicit Opener(SheetController& sheets) : sheets(sheets) {}
    void Open() { sheets.Show(engine::Make<Peeler>()); }
    SheetController& sheets;
  } opener(*sheets);
  sheets->Show(engine::Make<Machine>());
  sheets->OnDismiss.Set<&Opener::Open>(&opener);
  sheets->Dismiss(false);
  game.Run(0.5, 0.05);
  EXPECT_TRUE(sheets->Showing());
  EXPECT_EQ(sheets->sheetContainer->AnchoredPosition().y, 0);
}

TEST_F(Sheets, CloseWhatTheyShowForDataWithoutAPanel) {
  sheets->Show(engine::Make<Machine>());
  sheets->Show(engine::Make<ISheetData>());
  EXPECT_TRUE(game.HasLogged("No sheet can handle"));
  EXPECT_FALSE(sheets->Showing());
  EXPECT_FALSE(sheets->blocker->Enabled());
  EXPECT_EQ(ear.dismissed, 1);
}

}  // namespace
