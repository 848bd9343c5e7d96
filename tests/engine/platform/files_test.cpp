#include "engine/platform/Files.h"

#include <gtest/gtest.h>

#include "tests/TestRuntime.h"

using namespace engine;

TEST(Files, AreReplacedWhole) {
  const TestSurroundings surroundings;
  const auto file = surroundings.folder / "deep" / "save";
  EXPECT_FALSE(ReadFile(file));
  EXPECT_FALSE(ReadFile(surroundings.folder)) << "a folder";
  const std::string content("a\0b\n", 4);
  EXPECT_TRUE(WriteFile(file, "a longer text before"));
  EXPECT_TRUE(WriteFile(file, content));
  EXPECT_EQ(ReadFile(file), content);
  EXPECT_EQ(ListFiles(file.parent_path()).size(), 1u) << "nothing is left over";
  EXPECT_TRUE(WriteFile(file, ""));
  EXPECT_EQ(ReadFile(file), "");
}

TEST(Files, SayWhenTheyCannotBeWritten) {
  TestSurroundings surroundings;
  std::filesystem::create_directories(surroundings.folder / "taken" / "inside");
  EXPECT_FALSE(WriteFile(surroundings.folder / "taken", "text"));
  EXPECT_TRUE(surroundings.HasLogged("cannot write"));
  EXPECT_TRUE(std::filesystem::exists(surroundings.folder / "taken" / "inside"));
  EXPECT_TRUE(ListFiles(surroundings.folder).empty());
}

TEST(Files, HaveOneNameForTheirFolder) {
  const TestSurroundings surroundings;
  for (const char* name : {"saves", "saves/", "./saves//"}) {
    SetDataFolder(name);
    EXPECT_EQ((DataFolder() / "file").parent_path(), "saves") << name;
  }
}
