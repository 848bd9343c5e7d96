/*
 * Tests the sample universe with its worlds, balances and save files, and the saver underneath.
 * LoadSample builds a universe of two worlds from YAML in the running TestRuntime; Initialize then
 * reads what is stored, SwitchWorld moves between worlds and Terminate leaves the last one.
 * Restarts are played by a second TestRuntime on the same data folder. The remaining tests feed
 * the saver damaged or unsuitable data and watch the log and the folder.
 */
#include "model/idlekit/Universe.h"

#include <gtest/gtest.h>

#include <fstream>

#include "engine/base/Random.h"
#include "engine/content/Content.h"
#include "engine/platform/Files.h"
#include "model/idlekit/DemoGenerator.h"
#include "model/idlekit/EventDispatcher.h"
#include "model/idlekit/WorldChangeListener.h"
#include "tests/TestRuntime.h"

using namespace ElbrinExtra::Idle;
using ElbrinExtra::DataObject;

namespace {

// The -1 marks that no amount has been shown yet, which a balance of 0 could not.
struct Purse : engine::Object {
  void Show(const std::string&, const engine::Value& amount) { shown = amount.Number(); }
  void CountWorld(World*) { ++worlds; }
  double shown = -1;
  int worlds = 0;
};

/// The sample with two worlds, from files.
Universe* LoadSample() {
  // The content belongs to the current runtime, so a TestRuntime must be alive before this is
  // called, and the universe must not be used after it ends.
  auto& content = engine::Content::Current();
  EXPECT_TRUE(content.Load({{"universe", "universe.yaml", R"(!ElbrinExtra.Idle.Universe
worlds: [!ref farm, !ref mine]
)"},
                            {"farm", "farm.yaml", "!ElbrinExtra.Idle.World { guid: f, saveName: farm.dat }"},
                            {"mine", "mine.yaml", "!ElbrinExtra.Idle.World { guid: m, saveName: mine.dat }"},
                            {"ParametersBlueprintManager", "m.yaml", R"(!ParametersBlueprintManager
worldParams: !ParametersBlueprint { entries: [{ label: Speed, guid: s, constant: 2 }] }
)"}})) << content.Errors().front();
  return content.Get<Universe>("universe");
}

}  // namespace

TEST(SampleUniverse, KeepsCashAndDiamondsInFilesOfItsOwn) {
  // Declared outside both blocks, so the folder outlives the first runtime and the second finds
  // its files.
  const TestSurroundings files;
  const std::string gameSave = "the game's own save";
  engine::WriteFile(files.folder / "data.dat", gameSave);
  {
    TestRuntime game;
    // Set after the TestRuntime is made and before anything is loaded, so that both runs read and
    // write the same folder.
    engine::SetDataFolder(files.folder);
    Universe* universe = LoadSample();
    universe->Initialize();
    EXPECT_FALSE(universe->CurrentWorld()) << "at its first start";
    universe->worlds[0]->Cash()->SetValue(12.5);
    universe->worlds[1]->Cash()->SetValue(1e30);
    universe->Diamond()->SetValue(7);
    universe->SwitchWorld(universe->worlds[1].Get());
    // Save(true) writes both worlds. The 99 set next belongs to the world that is not current, so
    // Save(false) leaves it out and the second run finds 12.5.
    universe->Save(true);
    universe->worlds[0]->Cash()->SetValue(99);
    universe->Save(false);  // of the current world only
  }
  {
    TestRuntime game;
    engine::SetDataFolder(files.folder);
    Universe* universe = LoadSample();
    universe->Initialize();
    EXPECT_EQ(universe->worlds[0]->Cash()->Value(), 12.5);
    EXPECT_EQ(universe->worlds[1]->Cash()->Value(), 1e30);
    EXPECT_EQ(universe->Diamond()->Value(), 7);
    // The choice of world is stored too, so the second start does not begin without one as the
    // first did.
    EXPECT_EQ(universe->CurrentWorld(), universe->worlds[1].Get());
  }
  // The saves of the universe must leave a file named data.dat as it was.
  EXPECT_EQ(engine::ReadFile(files.folder / "data.dat"), gameSave);
}

TEST(SampleUniverse, TellsOfItsWorldsAndBalances) {
  TestRuntime game;
  Universe* universe = LoadSample();
  universe->Initialize();
  World* mine = universe->worlds[1].Get();
  auto* listener = game.Spawn<WorldChangeListener>();
  Purse purse;
  ElbrinExtra::EventDispatcher::Instance().AddListener(
      "Idle.CashDisplayChanged", ElbrinExtra::EventDispatcher::Action::To<&Purse::Show>(&purse));
  universe->SwitchWorld(mine);
  EXPECT_EQ(listener->World(), mine);
  Purse changes;
  listener->onWorldChanged.Add<&Purse::CountWorld>(&changes);
  // Switches the listener on and off at random while the world changes on every turn, starting
  // from mine: even turns leave it, odd turns return to it. An active listener must report each
  // change exactly once, an inactive one not at all.
  engine::Random random;
  for (int i = 0; i < 1000; ++i) {
    if (random.Range(0, 2) == 0) listener->Owner().SetActive(!listener->Owner().ActiveSelf());
    changes.worlds = 0;
    universe->SwitchWorld(i % 2 == 0 ? nullptr : mine);
    ASSERT_EQ(changes.worlds, listener->IsActiveAndEnabled() ? 1 : 0);
  }
  // The loop ends on mine, but the listener may have been off by then. Switching it on must bring
  // its world up to date without another change.
  listener->Owner().SetActive(true);
  EXPECT_EQ(listener->World(), mine) << "it has caught up";
  mine->Cash()->SetValue(100);
  // Money still in flight is left out of the display: 100 - 30 = 70.
  mine->Cash()->SetFlyingValue(30);
  EXPECT_EQ(purse.shown, 70);
  mine->parameterPicker.paramName = "Speed";
  EXPECT_EQ(mine->parameterPicker.Parameter()->Value(), 2);
  // Terminate leaves the current world, which saves it, and clears both the listener's world and
  // the active universe.
  universe->Terminate();
  EXPECT_FALSE(listener->World());
  EXPECT_FALSE(Universe::Active());
  EXPECT_TRUE(std::filesystem::exists(game.folder / "mine.dat")) << "a world is saved when it is left";
}

TEST(DataSaver, MakesNothingButSaveRecords) {
  TestRuntime game;
  // A blank name falls back to gameData.dat, as the path below shows.
  DataObjectSaver saver(" ");
  // Removing a file that does not exist must not fail.
  saver.RemoveData();
  EXPECT_FALSE(saver.LoadData());
  EXPECT_TRUE(game.HasLogged("No file to load data"));
  const auto path = game.folder / "gameData.dat";
  DataObject data;
  const auto record = engine::Make<ALevelable::PersistentData>();
  record->level = 5;
  data.SetObject("saw", record);
  saver.SaveData(data);
  EXPECT_TRUE(game.HasLogged("Data saved at " + path.string()));
  const auto loaded = saver.LoadData();
  EXPECT_EQ(loaded->GetObject<ALevelable::PersistentData>("saw")->level, 5);
  // Asking for a stored record as another type gives null, not a wrong cast.
  EXPECT_EQ(loaded->GetObject<World::PersistentData>("saw"), nullptr);

  std::string text = *engine::ReadFile(path);
  const std::string type = "ElbrinExtra.Idle.ALevelable+PersistentData";
  // ASSERT ends the test here if the name is absent; otherwise replace would be called with npos
  // and throw.
  ASSERT_NE(text.find(type), std::string::npos) << text;
  // Universe is a type the game knows, but no save record. The loader must refuse to make it just
  // because a file names it.
  text.replace(text.find(type), type.size(), "ElbrinExtra.Idle.Universe");
  engine::WriteFile(path, text);
  EXPECT_THROW(saver.LoadData(), std::runtime_error);
  // Text that breaks off midway has to end in an exception rather than in half-filled data.
  engine::WriteFile(path, "{ half");
  EXPECT_THROW(saver.LoadData(), std::exception);
}

TEST(DataSaver, SaysWhenItHasSavedNothing) {
  // Store throws in the middle of saving. SaveData has to catch that, log the reason, report no
  // success and leave no file behind.
  struct Broken {
    void Store(Corvane::PersistentData&) const { throw std::runtime_error("too much"); }
    void Load(const Corvane::PersistentData&) {}
  };
  TestRuntime game;
  ElbrinExtra::DataSaverOf<Broken>("broken.dat").SaveData({});
  EXPECT_TRUE(game.HasLogged("too much"));
  EXPECT_FALSE(game.HasLogged("Data saved at"));
  EXPECT_FALSE(std::filesystem::exists(game.folder / "broken.dat"));
}

TEST(DemoGenerator, ComparesTwoWaysToTheSameNumber) {
  TestRuntime game;
  auto* generator = engine::Content::Current().Make<DemoGenerator>();
  // Income is 1 up to level 99 and 2 from level 100 on, so the two ways of adding up can meet a
  // change of step.
  generator->stepIncomes.steps = {{0, 1}, {100, 2}};
  generator->TestCurrencyAccum();
  generator->TestStep();
  // Counts whole log lines, so a result that is off by even a small difference is not counted.
  EXPECT_EQ(std::count(game.log.begin(), game.log.end(), "True (d = 0)"), 2);
}
