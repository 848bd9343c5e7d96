#include "screens/general/AssetViews.h"

#include <gtest/gtest.h>

#include "engine/content/Content.h"
#include "engine/reflect/Describe.h"
#include "engine/render/Sprite.h"
#include "tests/TestRuntime.h"
#include "utility/runtime/Executor.h"

using engine::Content;
using engine::Sprite;

namespace {

/// A group with three entries, and an empty one.
struct AssetGame : TestRuntime {
  AssetGame() {
    Spawn<Executor>();
    EXPECT_TRUE(Content::Current().Load(std::vector<engine::ContentFile>{
        {"happy", "happy.yaml", "!Sprite {}"},
        {"sad", "sad.yaml", "!Sprite {}"},
        {"oak", "oak.yaml", "!Sprite {}"},
        {"chest", "chest.yaml", "!Template { name: Chest }"},
        {"AssetManager", "AssetManager.yaml",
         "!AssetManager { funnyFace: !ref happy, sadFace: !ref sad, groups: [!ref some, !ref none] }"},
        {"none", "none.yaml", "!AssetGroup {}"},
        {"some", "some.yaml", R"(!AssetGroup
entries:
  - { address: { id: c, path: b/chest }, reference: chest, addressable: true }
  - { address: { id: b, path: B/Acorn }, reference: oak, addressable: true }
  - { address: { id: a, path: a/oak }, source: !ref oak }
)"}}));
    ::AssetManager::Instance();
    shown = Spawn<AssetEntryView>();
    group = Spawn<AssetGroupView>([this](AssetGroupView& one) { one.entryView = shown; });
  }
  void Show(const char* name) { group->Setup(Content::Current().Get<AssetGroup>(name)); }

  AssetEntryView* shown;
  AssetGroupView* group;
};

}  // namespace

TEST(AssetGroupView, StepsThroughItsEntries) {
  AssetGame game;
  game.Show("some");
  std::string seen;
  const auto look = [&] { seen += game.shown->DisplayName() + " "; };
  look();
  for (int i = 0; i < 3; ++i) {
    game.group->NextEntry();
    look();
  }
  game.group->PreviousEntry();
  look();
  EXPECT_EQ(seen, "oak Acorn chest oak chest ");
  game.Show("none");
  game.group->NextEntry();
  game.group->PreviousEntry();
  EXPECT_EQ(game.group->Current(), nullptr);
  EXPECT_EQ(game.shown->DisplayName(), "");
}

TEST(AssetGroupView, ShowsWhatIsLoaded) {
  AssetGame game;
  game.Show("some");
  EXPECT_EQ(game.group->EntryCounts(), "1 / 3");
  EXPECT_EQ(game.shown->Preview(), Content::Current().Get<Sprite>("oak"));
  game.group->PreviousEntry();
  EXPECT_EQ(game.shown->AssetType(), "NULL");
  EXPECT_EQ(game.shown->Preview(), Content::Current().Get<Sprite>("sad"));

  struct Listener : engine::Object {
    int heard = 0;
    void Hear(Corvane::IDataProvider&, std::int32_t, const engine::Value&) { ++heard; }
  } listener;
  game.group->DataChanged.Add<&Listener::Hear>(&listener);
  game.group->Load();
  game.Run(0.2);
  EXPECT_EQ(listener.heard, 2) << "once for each entry";
  EXPECT_EQ(game.group->EntryCounts(), "3 / 3");
  EXPECT_EQ(game.shown->AssetType(), "SceneObject");
  EXPECT_EQ(game.shown->Preview(), Content::Current().Get<Sprite>("happy"));
  game.shown->Release();
  EXPECT_EQ(AssetManagerModel().EntryCounts(), "2 / 3");
  EXPECT_EQ(AssetManagerModel().GroupCounts(), "1 / 2");
}
