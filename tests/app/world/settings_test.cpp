#include "app/world/Settings.h"

#include <gtest/gtest.h>

#include "engine/platform/Preferences.h"
#include "services/persistence/PersistentValue.h"
#include "tests/TestRuntime.h"
#include "utility/runtime/TimeUtils.h"

using namespace Corvane;
using engine::Preferences;

TEST(Settings, NotesEveryStart) {
  const std::int32_t version = Settings::VersionCode();
  const struct {
    std::int32_t storedVersion, storedFirst, storedCount;
    bool firstLaunch, updated;
    std::int32_t first, count;
  } cases[] = {{-1, -1, 0, true, false, version, 1},
               {version + 1, 3, 4, false, true, 3, 5},
               {version, version, 1, false, false, version, 2}};
  for (const auto& one : cases) {
    TestRuntime game;
    if (one.storedVersion >= 0) {
      Preferences::Current().SetInt("__current_version__", one.storedVersion);
      Preferences::Current().SetInt("_first_installed_", one.storedFirst);
      Preferences::Current().SetInt("__launch_count__", one.storedCount);
      Preferences::Current().SetText("AnalyticsInstallTime", "5");
    }
    Settings::Initialize();
    EXPECT_EQ(Settings::GameFirstLaunch(), one.firstLaunch);
    EXPECT_EQ(Settings::GameUpdated(), one.updated);
    EXPECT_EQ(Settings::PreviousVersion(), one.storedVersion);
    EXPECT_EQ(Settings::CurrentVersion(), version);
    EXPECT_EQ(Settings::FirstInstalledVersion(), one.first);
    EXPECT_EQ(Settings::LaunchCount(), one.count);
    EXPECT_EQ(Settings::InstallTimeTicks(), one.firstLaunch ? TimeUtils::CurrentTicks() : 5);
    EXPECT_FALSE(engine::ListFiles(game.folder).empty()) << "the preferences are on the disk";
  }
}

TEST(Settings, AreOnAtFirstAndTellTheirChanges) {
  TestRuntime game;
  EXPECT_EQ(Settings::MusicVolume(), 1);
  EXPECT_EQ(Settings::SfxVolume(), 1);
  for (auto* setting : {&Settings::MusicEnabled(), &Settings::SfxEnabled(), &Settings::Sfx3DEnabled(),
                        &Settings::VibrateEnabled(), &Settings::NotificationEnabled()}) {
    EXPECT_TRUE(setting->Value());
  }
  Settings::MusicEnabled().SetValue(false);
  Settings::MusicVolume().SetValue(0.5f);
  EXPECT_EQ(Preferences::Current().GetText(Settings::KeyMusicEnabled), "0");
  EXPECT_EQ(Preferences::Current().GetFloat(Settings::KeyMusicVolume), 0.5f);
}

TEST(Settings, KeepWhetherThePopupNumberIsOdd) {
  TestRuntime game;
  EXPECT_EQ(Settings::IrritatingPopup(), -1);
  for (const auto& [set, stored] : {std::pair(5, 1), {4, 0}, {-3, -1}}) {
    Settings::SetIrritatingPopup(set);
    EXPECT_EQ(Settings::IrritatingPopup(), stored);
  }
}

TEST(Settings, KeepValuesAsText) {
  TestRuntime game;
  Preferences& prefs = Preferences::Current();
  for (const auto& [text, flag] : {std::pair("2", true), {"0", false}, {"-1", false}}) {
    prefs.SetText("flag", text);
    EXPECT_EQ(Settings::PrefsGetBool("flag", !flag), flag) << text;
  }
  prefs.SetText("flag", "yes");
  EXPECT_THROW(Settings::PrefsGetBool("flag", true), ConversionError);
  EXPECT_EQ(Settings::PrefsGetLong("flag", 3), 3);
  EXPECT_EQ(Settings::PrefsGetDouble("flag", 3), 3);
  EXPECT_EQ(Settings::PrefsGetVector3("missing"), glm::vec3(0));

  Settings::PrefsSetLong("long", std::int64_t{-1} << 60);
  Settings::PrefsSetDouble("double", 1.0 / 3);
  Settings::PrefsSetVector3("vector", {0.1f, -2, 1e20f});
  EXPECT_EQ(Settings::PrefsGetLong("long", 0), std::int64_t{-1} << 60);
  EXPECT_EQ(Settings::PrefsGetDouble("double", 0), 1.0 / 3);
  EXPECT_EQ(Settings::PrefsGetVector3("vector"), glm::vec3(0.1f, -2, 1e20f));
}

TEST(Settings, ShareTheUniversalStorage) {
  TestRuntime game;
  EXPECT_FALSE(Settings::Rated());
  EXPECT_EQ(Settings::Taps(), 0);
  Settings::SetRated(true);
  Settings::SetTaps(5);
  EXPECT_TRUE(Settings::Rated());
  EXPECT_EQ(Settings::Taps(), 5);
}

TEST(Settings, TellInstallationsApart) {
  std::string first;
  {
    TestRuntime game;
    first = Settings::DeviceId();
    EXPECT_EQ(Settings::DeviceId(), first);
    EXPECT_FALSE(Settings::DeviceModel().empty());
  }
  TestRuntime other;
  EXPECT_NE(Settings::DeviceId(), first);
}
