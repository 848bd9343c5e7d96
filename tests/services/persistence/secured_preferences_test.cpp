#include "services/persistence/SecuredPreferences.h"

#include <gtest/gtest.h>

#include "engine/platform/Preferences.h"
#include "services/persistence/Cryptor.h"
#include "services/persistence/SecuredPreferencesCheck.h"
#include "tests/TestRuntime.h"

using namespace Corvane::Settings;

TEST(SecuredPreferences, ReadBackWhatWasWritten) {
  TestRuntime game;
  EXPECT_EQ(SecuredPrefsGetInt("count", 9), 9);
  SecuredPrefsSetInt("count", -5);
  EXPECT_EQ(SecuredPrefsGetInt("count", 9), -5);
  SecuredPrefsSetLong("count", 0x1'0000'0007);
  EXPECT_EQ(SecuredPrefsGetLong("count", 0), 0x1'0000'0007);
  EXPECT_EQ(SecuredPrefsGetInt("count", 0), 7) << "the lower half";
  SecuredPrefsSetFloat("float", 0.1f);
  EXPECT_EQ(SecuredPrefsGetFloat("float", 0), 0.1f);
  EXPECT_THROW(SecuredPrefsGetDouble("float", 0), std::invalid_argument) << "too short";
  SecuredPrefsSetDouble("double", -1e300);
  EXPECT_EQ(SecuredPrefsGetDouble("double", 0), -1e300);
  SecuredPrefsSetBool("flag", true);
  EXPECT_TRUE(SecuredPrefsGetBool("flag", false));
  SecuredPrefsSetString("text", "oak");
  EXPECT_EQ(SecuredPrefsGetString("text", "none"), "oak");
  SecuredPrefsSetString("text", "");
  EXPECT_EQ(SecuredPrefsGetString("text", "none"), "none");

  EXPECT_FALSE(engine::Preferences::Current().Has("flag"));
  EXPECT_TRUE(SecuredPrefsHasKey("flag"));
  SecuredPrefsDeleteKey("flag");
  EXPECT_FALSE(SecuredPrefsHasKey("flag"));
}

TEST(SecuredPreferences, PassTheirOwnCheck) {
  TestRuntime game;
  TestSecuredPrefs();
  EXPECT_EQ(game.log, std::vector<std::string>{"Finish Testing"});
  PerformanceTests();
  EXPECT_EQ(game.log.back(), "Simple: 0/0") << "the clock of a test stands still";
}

TEST(Cryptors, UndoWhatTheyDid) {
  const Bytes bytes{0, 1, 2, 255, 9, 9, 9, 9, 9, 9, 9, 9, 9, 9, 9, 9, 9, 9};
  const SimpleCryptor simple("0123456789abcdef");
  EXPECT_EQ(simple.Encrypt(bytes)[17], 9 ^ '1') << "the key repeats";
  EXPECT_EQ(simple.Encrypt(simple.Encrypt(bytes)), bytes);
  const StandardCryptor standard("0123456789abcdef");
  EXPECT_EQ(standard.Encrypt(bytes).size(), 32u);
  EXPECT_EQ(standard.Decrypt(standard.Encrypt(bytes)), bytes);
  EXPECT_THROW(standard.Decrypt(bytes), std::invalid_argument);
}
