#include <gtest/gtest.h>

#include <fstream>
#include <sstream>

#include "engine/platform/Screen.h"
#include "tests/TestRuntime.h"
#include "utility/runtime/Device.h"
#include "utility/runtime/DirectoryUtils.h"
#include "utility/runtime/FileUtils.h"
#include "utility/runtime/StorageUtils.h"

namespace fs = std::filesystem;
using namespace Corvane;

namespace {

/// Files below a folder of its own.
struct Tree : TestSurroundings {
  explicit Tree(std::initializer_list<const char*> files) {
    for (const char* file : files) engine::WriteFile(folder / file, file);
  }
  std::string Relative(const std::vector<fs::path>& paths) const {
    std::string text;
    for (const fs::path& path : paths) text += path.lexically_relative(folder).string() + " ";
    return text;
  }
};

}  // namespace

TEST(DirectoryUtils, ListsEachFolderOnce) {
  const Tree tree(
      {"b.txt", "a.png", ".hidden", "a.png.meta", "sub/c.png", "sub/d.txt", "sub/deep/.e", "sub/deep/f"});
  fs::create_directory_symlink(tree.folder, tree.folder / "sub/up");
  EXPECT_EQ(tree.Relative(DirectoryUtils::EnumerateFiles(tree.folder, "*.png")),
            "a.png sub/c.png sub/d.txt sub/deep/f ");
  EXPECT_EQ(tree.Relative(DirectoryUtils::EnumerateDirectories(tree.folder, "s?b")), "sub sub/deep sub/up ");
  EXPECT_EQ(tree.Relative(DirectoryUtils::EnumerateFiles(tree.folder, "[ab]*")),
            "sub/c.png sub/d.txt sub/deep/f ");
  try {
    DirectoryUtils::EnumerateFiles("/no/such", "*");
    FAIL();
  } catch (const std::runtime_error& error) {
    EXPECT_STREQ(error.what(), "/no/such is not a valid directory");
  }
}

TEST(DirectoryUtils, TakesPathsApart) {
  using namespace DirectoryUtils;
  EXPECT_EQ(TrimBeginningPathComponents("a/b/c", 1), "b/c");
  EXPECT_EQ(TrimBeginningPathComponents("/a/b", 1), "a/b");
  EXPECT_EQ(TrimBeginningPathComponents("a/b", 5), "");
  EXPECT_EQ(AncestorDirectories("a/b/c.png"), (std::vector<fs::path>{"a/b", "a"}));
  EXPECT_EQ(AncestorDirectories("/a/b"), (std::vector<fs::path>{"/a", "/"}));
  EXPECT_TRUE(IsInsideOf("/a/b/c", "/a/./b/"));
  EXPECT_TRUE(IsInsideOf("/a/b", "/a/b"));
  EXPECT_FALSE(IsInsideOf("/a/bc", "/a/b"));
}

TEST(StorageUtils, ClearsTheGamesFolderAndNothingElse) {
  const Tree tree({"data/save", "data/worlds/main/save", "other/kept"});
  engine::SetDataFolder(tree.folder / "data");
  fs::create_directory_symlink(tree.folder / "other", tree.folder / "data/link");
  ElbrinExtra::StorageUtils::ClearPersistentDataPath();
  EXPECT_TRUE(fs::is_empty(tree.folder / "data"));
  EXPECT_TRUE(fs::exists(tree.folder / "other/kept"));
  const std::string data = fs::canonical(tree.folder / "data").string();
  EXPECT_EQ(tree.log, (std::vector<std::string>{"Clear persistent: " + data + "/worlds",
                                                "Clear persistent: " + data + "/link",
                                                "Clear persistent: " + data + "/save"}));
}

TEST(StorageUtils, RefusesAFolderThatHoldsMore) {
  const Tree tree({"user/game/save"});
  const std::string home = std::getenv("HOME") ? std::getenv("HOME") : "";
  fs::create_directory_symlink(tree.folder / "user", tree.folder / "link");
  setenv("HOME", (tree.folder / "link").c_str(), 1);
  for (const fs::path& folder : {tree.folder / "user", tree.folder}) {
    engine::SetDataFolder(folder);
    ElbrinExtra::StorageUtils::ClearPersistentDataPath();
  }
  setenv("HOME", home.c_str(), 1);
  EXPECT_TRUE(fs::exists(tree.folder / "user/game/save"));
  EXPECT_EQ(tree.log.size(), 2u);
}

TEST(FileUtils, CopiesStreamsOfAnyLength) {
  for (const std::size_t length : {0, 1, 32768, 100000}) {
    std::istringstream from(std::string(length, 'x'));
    std::ostringstream to;
    FileUtils::CopyStream(from, to);
    EXPECT_EQ(to.str().size(), length);
    EXPECT_TRUE(to.good());
  }
}

TEST(Device, LooksTheSameInBothOrientations) {
  const TestRuntime game;
  engine::Screen::Current() = {1000, 800};
  EXPECT_FLOAT_EQ(Device::Aspect(), 0.8f);
  EXPECT_TRUE(Device::IsTablet());
  engine::Screen::Current() = {400, 1000};
  EXPECT_FLOAT_EQ(Device::Aspect(), 0.4f);
  EXPECT_TRUE(Device::IsTablet()) << "found out once";
  EXPECT_EQ(game.log, std::vector<std::string>{"Device Detected: IsTablet ? True"});
}
