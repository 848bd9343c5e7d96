#include <gtest/gtest.h>

#include "app/assets/VariantManager.h"
#include "app/assets/VariantObjectReplacer.h"
#include "app/assets/VariantSetter.h"
#include "engine/canvas/Text.h"
#include "engine/content/Content.h"
#include "tests/TestRuntime.h"

using namespace Varnook::Variant;
using engine::Color;
using engine::Content;

namespace {

class Variants : public testing::Test {
 protected:
  Variants() {
    const std::vector<engine::ContentFile> files = {
        {"VariantManager", "VariantManager.yaml", R"(!VariantManager
defaultVariant: !VariantConfig
  entries:
    - {key: size, value: {type: Float, num: 1}}
    - {key: name, value: {type: String, str: default}}
    - {key: box, value: {type: VelmarObject, obj: !ref box}}
)"},
        {"main", "main.yaml", "!VariantConfig {entries: [{key: size, value: {type: Float, num: 2}}]}"},
        {"event", "event.yaml", R"(!VariantConfig
entries:
  - {key: size, value: {type: Float, num: 3}}
  - {key: size, value: {type: Float, num: 4}}
)"},
        {"box", "box.yaml", "!Template {name: Box, components: [!Text {}]}"}};
    EXPECT_TRUE(Content::Current().Load(files));
    for (const auto& mistake : Content::Current().Errors()) ADD_FAILURE() << mistake;
  }
  static VariantConfig* Config(const char* name) { return Content::Current().Get<VariantConfig>(name); }
  static float Size() { return VariantManager::Get<float>("size").value_or(0); }

  TestRuntime game;
};

}  // namespace

TEST_F(Variants, LieOnEachOther) {
  EXPECT_EQ(Size(), 1);
  EXPECT_EQ(Config("event")->FindEntry("size")->GetValue<float>(), 3) << "the earlier entry";
  Config("main")->QuickActivate(true);
  Config("event")->QuickActivate(true);
  EXPECT_EQ(Size(), 4) << "the later entry, while it is active";
  EXPECT_EQ(VariantManager::Get("name"), engine::Value("default"));
  Config("main")->QuickActivate(true);
  EXPECT_EQ(Size(), 2);
  VariantManager::Instance()->SetOverride(Config("event"), true, false);
  EXPECT_EQ(Size(), 2) << "it stays where it was";
  Config("main")->QuickActivate(false);
  EXPECT_EQ(VariantManager::Instance()->Overridings().size(), 1u);

  EXPECT_FALSE(VariantManager::Get<Color>("size"));
  EXPECT_TRUE(VariantManager::Get<engine::Text>("box")) << "the component of a template";
  EXPECT_TRUE(VariantManager::Get("nothing").IsNothing());
}

TEST_F(Variants, GoIntoMembersAgainAfterEachChange) {
  auto* overrider = engine::Spawn("panel")->Add<VariantOverrider>();
  auto* text = engine::Spawn("label", &overrider->Owner())->Add<engine::Text>();
  auto* setter = text->Owner().Add<VariantSetter>([text](VariantSetter& s) {
    s.entries.resize(3);
    s.entries[0].key = "size";
    s.entries[0].target.obj = text;
    s.entries[0].target.path = "fontSize";
    s.entries[1].key = "nothing";
    s.entries[2].key = "name";
  });
  EXPECT_EQ(text->FontSize(), 1);
  EXPECT_TRUE(game.HasLogged("VariantSetter label: nothing entry null"));
  EXPECT_TRUE(game.HasLogged("VariantSetter label: No target object"));
  Config("main")->QuickActivate(true);
  EXPECT_EQ(text->FontSize(), 2);

  overrider->SetConfig(Config("event"));
  EXPECT_EQ(text->FontSize(), 2);
  overrider->TriggerChildSetters();
  EXPECT_EQ(text->FontSize(), 3);
  setter->settings.bypassOverriders = true;
  setter->Set();
  EXPECT_EQ(text->FontSize(), 2);
  setter->SetEnabled(false);
  Config("main")->QuickActivate(false);
  EXPECT_EQ(text->FontSize(), 2);
}

TEST_F(Variants, ReplaceObjects) {
  auto* parent = engine::Spawn("parent");
  auto* old = engine::Spawn("old", parent);
  old->SetLocalPosition({1, 2, 3});
  auto* replacer = game.Spawn<VariantObjectReplacer>([old](VariantObjectReplacer& r) {
    r.target = old;
    r.key = "box";
  });
  EXPECT_TRUE(game.HasLogged("Variant: Please provide variants for this asset box"));
  EXPECT_EQ(replacer->target->Name(), "Box");
  EXPECT_EQ(replacer->target->Parent(), parent);
  EXPECT_EQ(replacer->target->LocalPosition(), glm::vec3(1, 2, 3));
  game.Step(0.1f);
  EXPECT_EQ(parent->Children().size(), 1u);
  replacer->key = "nothing";
  replacer->Replace();
  EXPECT_EQ(parent->Children().size(), 1u);
}
