#include "app/assets/AssetManager.h"

#include <gtest/gtest.h>

#include "app/assets/AssetGroup.h"
#include "app/assets/AssetLoadTest.h"
#include "app/assets/AssetProvider.h"
#include "app/assets/AssetProviderUpdater.h"
#include "app/assets/AssetSelector.h"
#include "app/assets/AssetStreams.h"
#include "app/assets/AssetVariants.h"
#include "app/assets/TemplateInstancer.h"
#include "engine/canvas/Image.h"
#include "engine/content/Content.h"
#include "engine/reflect/Describe.h"
#include "engine/render/Sprite.h"
#include "tests/TestRuntime.h"
#include "utility/runtime/Executor.h"

using engine::Content;
using engine::Sprite;

namespace {

/// Loads groups as a world does.
class TagUser : public engine::Asset {
  DESCRIBED(TagUser, engine::Asset)
 public:
  std::vector<std::string> tags;
  void Check(const engine::ContentCheck& check) const override { AssetManager::CheckTags(tags, check); }
};
DESCRIBE(TagUser) { type.Field<&TagUser::tags>("tags"); }

/// Two groups with a sprite, a template and something that is always there.
class Assets : public testing::Test {
 protected:
  Assets() {
    game.Spawn<Executor>();
    const std::vector<engine::ContentFile> files = {
        {"icons/oak", "icons/oak.yaml", "!Sprite {}"},
        {"icons/elm", "icons/elm.yaml", "!Sprite {}"},
        {"icons/all", "icons/all.yaml", "!SpriteSet {sprites: [!ref icons/elm, !ref icons/oak]}"},
        {"chest", "chest.yaml", "!Template {name: Chest, position: [1, 2, 3], components: [!Executor {}]}"},
        {"AssetManager", "AssetManager.yaml", R"(!AssetManager
groups:
  - !ref groups/icons
  - !ref groups/templates
loadGroups:
  - {tag: icons, groups: [!ref groups/icons]}
  - {tag: all, groups: [!ref groups/icons, !ref groups/templates]}
variants: !AssetVariants
  variants:
    - {address: tree__v__, variants: [oak, elm]}
)"},
        {"groups/icons", "groups/icons.yaml", R"(!AssetGroup
entries:
  - {address: oak, reference: icons/oak, addressable: true}
  - {address: elm, reference: {key: icons/all, subObjectName: elm}, addressable: true}
  - {address: always, source: !ref icons/oak}
)"},
        {"groups/templates", "groups/templates.yaml", R"(!AssetGroup
entries:
  - {address: {id: chest, path: Templates/Chest}, reference: chest, addressable: true}
)"}};
    EXPECT_TRUE(Content::Current().Load(files));
    for (const auto& mistake : Content::Current().Errors()) ADD_FAILURE() << mistake;
  }

  static AssetManager& Manager() { return AssetManager::Instance(); }
  void Load(std::string_view tag) {
    Manager().Load(tag, [this] { ++completed; });
  }

  TestRuntime game;
  int completed = 0;
};

}  // namespace

TEST_F(Assets, ComeWithTheirTagAndGoWithIt) {
  const AssetSelector oak("oak"), elm("elm");
  const auto sprite = [](const AssetSelector& selector) {
    return AssetSelector::UseValue<Sprite>(selector, nullptr);
  };
  EXPECT_EQ(sprite(oak), nullptr);
  EXPECT_NE(sprite(AssetSelector("always")), nullptr);

  Load("all");
  Load("all");
  EXPECT_EQ(completed, 0);
  game.Step(0.1f);
  EXPECT_EQ(completed, 2);
  EXPECT_EQ(sprite(oak), Content::Current().Get<Sprite>("icons/oak")) << "the selector was not invalidated";
  EXPECT_EQ(sprite(elm), Content::Current().Get<Sprite>("icons/elm")) << "one of a set";

  Load("icons");  // is there already
  game.Run(0.9);
  EXPECT_EQ(completed, 2);
  game.Run(0.3);
  EXPECT_EQ(completed, 3);

  Manager().Release("icons");
  EXPECT_EQ(sprite(oak), nullptr);
  Load("all");
  game.Step(0.1f);
  EXPECT_EQ(completed, 4);
  Load("unknown");
}

TEST_F(Assets, CompleteAlthoughSomeWereReleasedOnTheWay) {
  auto* group = Content::Current().Get<AssetGroup>("groups/icons");
  Manager();
  AssetEntry* early = group->Find("oak");
  early->Load();
  game.Step(0.1f);
  Load("icons");     // the other one is on its way
  early->Release();  // an earlier stage of something that nobody shows any more
  game.Step(0.1f);
  EXPECT_FALSE(group->Loaded());
  EXPECT_EQ(completed, 1);
  Load("icons");
  game.Step(0.1f);
  EXPECT_EQ(completed, 2);
  Load("icons");  // is there, and answers in a second
  early->Release();
  game.Run(1.2);
  EXPECT_EQ(completed, 3);
}

TEST_F(Assets, FollowTheWorldWhenTheirSelectorIsInvalidated) {
  Load("icons");
  game.Step(0.1f);
  AssetSelector tree("tree__v__");
  const auto id = [&tree] { return tree.Entry()->address.id; };
  EXPECT_EQ(id(), "oak");
  Manager().ApplyVariants(1);
  EXPECT_EQ(id(), "oak");
  tree.Invalidate();
  EXPECT_EQ(id(), "elm");
  Manager().ApplyVariants(5);
  tree.Invalidate();
  EXPECT_EQ(id(), "oak") << "the first is for worlds without their own";
  EXPECT_EQ(AssetSelector("nothing").Entry(), nullptr);
}

TEST_F(Assets, OfTemplatesAreTheirComponents) {
  Load("all");
  game.Step(0.1f);
  AssetEntry* chest = Manager().Find("chest");
  auto* object = chest->GetRuntimeAsset<engine::SceneObject>();
  ASSERT_TRUE(object);
  EXPECT_EQ(chest->GetRuntimeAsset<Executor>(), object->Get<Executor>());
  EXPECT_EQ(chest->GetRuntimeAsset<Sprite>(), nullptr);
  EXPECT_EQ(chest->address.ToString(), "chest (Templates/Chest)");

  auto* instancer = game.Spawn<Zumo::AssetManager::TemplateInstancer>([](auto& i) {
    i.selector.id = "chest";
    i.instanceOnEnable = true;
  });
  const engine::Ref first = instancer->Instanced();
  ASSERT_TRUE(first);
  EXPECT_EQ(first->LocalPosition(), glm::vec3(0));
  instancer->SetEnabled(false);
  EXPECT_FALSE(first);
  instancer->SetEnabled(true);
  EXPECT_TRUE(instancer->Instanced());
}

TEST_F(Assets, AreGivenToComponentsByProviders) {
  using Zumo::AssetManager::ImageSpriteProvider;
  auto* image = game.Spawn<engine::Image>();
  const auto provide = [image](bool ignoreError) {
    image->SetSprite(Content::Current().Get<Sprite>("icons/elm"));
    return image->Owner().Add<ImageSpriteProvider>([&](ImageSpriteProvider& provider) {
      provider.target = image;
      provider.selector.id = "tree__v__";
      provider.ignoreError = ignoreError;
    });
  };
  Destroy(provide(true));
  EXPECT_NE(image->GetSprite(), nullptr);
  provide(false);
  EXPECT_EQ(image->GetSprite(), nullptr);
  EXPECT_TRUE(game.HasLogged("Asset \"tree__v__\" not ready (test) -> (oak ())"));

  image->Owner().Add<Zumo::AssetManager::AssetProviderUpdater>([](auto& u) { u.updateOnVariant = true; });
  Load("icons");
  game.Step(0.1f);
  Manager().ApplyVariants(1);
  EXPECT_EQ(image->GetSprite(), Content::Current().Get<Sprite>("icons/elm"));
}

TEST(AssetAddress, KeepsThePathBelowTheAssets) {
  using Zumo::AssetManager::AssetAddress;
  EXPECT_EQ(AssetAddress("x", "Assets/Sprites/a.png").ToString(), "x (Sprites/a.png)");
  EXPECT_EQ(AssetAddress("x", "Other/a.png").path, "Other/a.png");
  EXPECT_EQ(AssetAddress("x", "a"), AssetAddress("x", "b"));
  EXPECT_TRUE(AssetAddress("x", "Sprites/Oak").Match("oak"));
}

TEST(AssetCatalogue, ThatWouldNeverLoadIsAMistakeInTheContent) {
  TestRuntime game;
  Content& content = Content::Current();
  EXPECT_FALSE(content.Load({{"group", "group.yaml", R"(
!AssetGroup
entries:
  - {address: oak, addressable: true}
  - {address: elm, addressable: true, reference: trees/elm}
  - {address: elm, source: !ref group}
)"},
                             {"AssetManager", "AssetManager.yaml", R"(
!AssetManager
groups: [!ref group]
loadGroups: [{tag: empty}]
variants: !AssetVariants {variants: [{address: tree__v__, variants: [pine]}]}
)"},
                             {"wrong", "wrong.yaml", "!TagUser {tags: [empty, emty]}"},
                             {"without", "without.yaml", "!TagUser {}"}}));
  std::string mistakes;
  for (const auto& mistake : content.Errors()) mistakes += mistake + "\n";
  EXPECT_EQ(mistakes,
            "AssetManager.yaml:2: two entries have the address elm\n"
            "AssetManager.yaml:2: the tag empty has no groups: it would never be loaded\n"
            "AssetManager.yaml:2: the variant tree__v__ leads to pine, which is no entry\n"
            "group.yaml:2: oak is addressable but has no reference: it would never be loaded\n"
            "group.yaml:2: elm: there is no file trees/elm\n"
            "without.yaml:1: there is no tag: it would load for ever\n"
            "wrong.yaml:1: no groups have the tag emty; did you mean empty?\n");
}

TEST_F(Assets, ComeForTheTestThatLoadsThem) {
  game.Spawn<Zumo::AssetManager::AssetLoadTest>([](auto& test) {
    test.loadGroups = {"icons"};
    test.group = Content::Current().Get<AssetGroup>("groups/templates");
    test.references = {{"icons/oak"}};
    test.referenceAtlased.key = "icons/all";
    test.referenceAtlased.subObjectName = "elm";
  });
  game.Run(2.9);
  EXPECT_FALSE(game.HasLogged("loading"));
  game.Run(0.5);
  for (const char* what : {"groups icons", "group ", "reference icons/oak", "reference atlased icons/all"}) {
    EXPECT_TRUE(game.HasLogged(std::string("TESTTTTT loading ") + what)) << what;
  }
  EXPECT_EQ(std::count_if(game.log.begin(), game.log.end(),
                          [](const std::string& line) {
                            return line.starts_with("TESTTTTT loading") && line.ends_with(" completed");
                          }),
            4);
}

TEST_F(Assets, AndLinesOfTheLogAreToldWhileSomebodyListens) {
  struct Listener : engine::Object {
    void OnGroup(AssetGroup* one) { group = one; }
    void OnLine(const Zumo::AssetManager::LogCallbackInfo& info) { line = info.Condition; }
    AssetGroup* group = nullptr;
    std::string line;
  } listener;
  auto* group = Content::Current().Get<AssetGroup>("groups/icons");
  const auto groups = AsObservable(*group);
  groups->OnNext.Add<&Listener::OnGroup>(&listener);
  Load("icons");
  game.Step(0.1f);
  EXPECT_EQ(listener.group, group);

  auto lines = Zumo::AssetManager::LogCallbackAsObservable();
  lines->OnNext.Add<&Listener::OnLine>(&listener);
  engine::LogInfo("oak");
  lines = nullptr;
  engine::LogInfo("elm");
  EXPECT_EQ(listener.line, "oak");
  EXPECT_TRUE(game.HasLogged("oak") && game.HasLogged("elm")) << "the log itself goes on";
}
