#include "engine/platform/Preferences.h"

#include <gtest/gtest.h>

#include <limits>

#include "engine/platform/SaveFolder.h"
#include "tests/TestRuntime.h"

using namespace engine;

TEST(Preferences, LastFromRunToRun) {
  const TestSurroundings surroundings;
  const std::string odd = "two\nlines \"\\ \xC3\xA4";
  {
    const Runtime game;
    Preferences& preferences = Preferences::Current();
    preferences.SetInt("launches", 3);
    preferences.SetFloat("volume", 0.1f);
    preferences.SetFloat("whole", 2);
    preferences.SetFloat("broken", std::numeric_limits<float>::quiet_NaN());
    preferences.SetText(odd, odd);
    preferences.SetText("bytes", "\xFF");
    preferences.SetInt("gone", 1);
    preferences.Remove("gone");
    EXPECT_EQ(preferences.GetInt("launches"), 3);
  }
  const Runtime game;
  const Preferences& preferences = Preferences::Current();
  EXPECT_EQ(preferences.GetInt("launches"), 3);
  EXPECT_EQ(preferences.GetFloat("volume"), 0.1f);
  EXPECT_EQ(preferences.GetFloat("whole"), 2);
  EXPECT_EQ(preferences.GetFloat("broken", 7), 7);
  EXPECT_EQ(preferences.GetText(odd), odd);
  EXPECT_FALSE(preferences.Has("gone"));
  EXPECT_EQ(preferences.GetInt("volume", 5), 5) << "of another kind";
}

TEST(Preferences, KeepADamagedFileAside) {
  const TestSurroundings surroundings;
  const Runtime game;
  const std::string damaged = "{\"launches\": 3, \"vol";
  ASSERT_TRUE(WriteFile(surroundings.folder / "preferences.json", damaged));
  Preferences& preferences = Preferences::Current();
  EXPECT_FALSE(preferences.Has("launches"));
  preferences.SetInt("launches", 1);
  EXPECT_TRUE(preferences.Flush());
  EXPECT_EQ(ReadFile(SaveFolder::Current().WhatWasLost()->kept / "preferences.json"), damaged);
}

TEST(Preferences, NoticeAChangedDigit) {
  const TestSurroundings surroundings;
  const auto file = surroundings.folder / "preferences.json";
  {
    const Runtime game;
    Preferences::Current().SetInt("bought", 13579);
  }
  std::string text = ReadFile(file).value();
  text[text.find("13579")] = '2';
  ASSERT_TRUE(WriteFile(file, text));
  const Runtime game;
  EXPECT_FALSE(Preferences::Current().Has("bought"));
}
