#include "engine/platform/SaveFolder.h"

#include <fcntl.h>
#include <gtest/gtest.h>
#include <sys/stat.h>
#include <sys/syscall.h>
#include <sys/wait.h>
#include <unistd.h>

#include <climits>
#include <cstdio>

#include "engine/platform/Disk.h"
#include "tests/TestRuntime.h"

using namespace engine;
namespace fs = std::filesystem;

// ---- a process that ends at a chosen step of what it does with files

namespace {

int stepsLeft = INT_MAX;

void Step() {
  if (stepsLeft-- == 0) _exit(1);
}

}  // namespace

extern "C" {
int fsync(int file) {
  Step();
  return static_cast<int>(syscall(SYS_fsync, file));
}
int rename(const char* from, const char* to) noexcept {
  Step();
  return static_cast<int>(syscall(SYS_renameat2, AT_FDCWD, from, AT_FDCWD, to, 0));
}
int link(const char* from, const char* to) noexcept {
  Step();
  return static_cast<int>(syscall(SYS_linkat, AT_FDCWD, from, AT_FDCWD, to, 0));
}
int mkdir(const char* path, mode_t mode) noexcept {
  Step();
  return static_cast<int>(syscall(SYS_mkdirat, AT_FDCWD, path, mode));
}
}

namespace {

const std::vector<std::string> kNames{"a", "b", "c"};

bool IsWhole(const std::string&, const std::string& content) { return content.starts_with("day "); }

SaveFolder::Files Day(int day) {
  SaveFolder::Files files;
  for (const std::string& name : kNames) files[name] = "day " + std::to_string(day);
  return files;
}

/// One start after another on the same folder.
struct SaveFolders : testing::Test {
  TestSurroundings around;
  std::optional<Runtime> run;

  SaveFolder& Start() {
    run.reset();
    run.emplace();
    SaveFolder::Current().Open(kNames, IsWhole);
    return SaveFolder::Current();
  }
  /// The day that all files are of; -1 when they differ.
  int Day() const {
    int day = 0;
    for (const std::string& name : kNames) {
      int its = 0;
      std::sscanf(ReadFile(around.folder / name).value_or("").c_str(), "day %d", &its);
      if (name != "a" && its != day) return -1;
      day = its;
    }
    return day;
  }
  void Spoil(const fs::path& file) const { WriteThrough(file, "dxy 1"); }
  std::vector<fs::path> Places(const char* folder) const {
    std::vector<fs::path> places;
    for (const auto& entry : fs::directory_iterator(around.folder / folder)) places.push_back(entry.path());
    std::sort(places.begin(), places.end());
    return places;
  }
};

}  // namespace

TEST_F(SaveFolders, HoldOneMomentWheneverASaveIsCutShort) {
  Start().Write(::Day(1));
  int killed = 0;
  for (int step = 0, before = 1;; ++step) {
    SaveFolder& folder = Start();
    const pid_t child = fork();
    if (child == 0) {
      stepsLeft = step;
      folder.Write(::Day(before + 1));
      _exit(0);
    }
    int status = 0;
    waitpid(child, &status, 0);
    Start();
    const int after = Day();
    ASSERT_TRUE(after == before || after == before + 1) << "step " << step;
    ASSERT_FALSE(SaveFolder::Current().WhatWasLost()) << "step " << step;
    if (status == 0) {
      EXPECT_EQ(after, before + 1);
      break;
    }
    before = after;
    ++killed;
  }
  EXPECT_GT(killed, 12);
}

TEST_F(SaveFolders, GoBackToTheNewestWholeSet) {
  SaveFolder* folder = &Start();
  for (int day = 1; day <= 12; ++day) {
    folder->Write(::Day(day));
    folder->Write({{"b", "day " + std::to_string(day)}});  // alone it makes no set
    around.clock.Advance(86400);
  }
  EXPECT_EQ(Places("earlier").size(), 8u);

  Spoil(around.folder / "b");
  Spoil(Places("earlier").back() / "c");
  WriteThrough(around.folder / "a-tmp", "half");
  folder = &Start();
  EXPECT_EQ(Day(), 10) << "that of day 11 is damaged too";
  ASSERT_TRUE(folder->WhatWasLost());
  EXPECT_NEAR((around.clock.UtcNow() - *folder->WhatWasLost()->backTo).TotalSeconds(), 3 * 86400, 1);
  EXPECT_EQ(ReadFile(folder->WhatWasLost()->kept / "b"), "dxy 1");
  EXPECT_EQ(ReadFile(folder->WhatWasLost()->kept / "a"), "day 12");
  EXPECT_EQ(ReadFile(folder->WhatWasLost()->kept / "a-tmp"), "half");

  fs::remove(around.folder / "a");
  Start();
  EXPECT_EQ(Day(), 10) << "a file that is gone is damage as well";
  EXPECT_EQ(Places("kept").size(), 2u) << "nothing of it is ever written over";
  EXPECT_FALSE(Start().WhatWasLost());
}

TEST_F(SaveFolders, LeaveAloneWhatThePlayerHasPutAmongThem) {
  SaveFolder& folder = Start();
  fs::create_directories(around.folder / "earlier" / "mine");
  for (int day = 1; day <= 3; ++day) folder.Write(::Day(day));
  EXPECT_EQ(Places("earlier").size(), 2u);
  EXPECT_TRUE(fs::exists(around.folder / "earlier" / "mine"));
}

TEST_F(SaveFolders, LeaveEverythingAloneThatCannotBeReadNow) {
  Start().Write(::Day(1));
  fs::remove(around.folder / "b");
  fs::create_symlink("b", around.folder / "b");  // too many levels of links
  EXPECT_THROW(Start(), std::system_error);
  EXPECT_TRUE(fs::is_symlink(around.folder / "b"));
  EXPECT_FALSE(fs::exists(around.folder / "kept"));
}

TEST_F(SaveFolders, CountAsKeptOnlyOnceTheyAre) {
  SaveFolder& folder = Start();
  folder.Write(::Day(1));
  WriteThrough(around.folder / "kept", "in the way");
  EXPECT_THROW(folder.Keep(), std::system_error);
  fs::remove(around.folder / "kept");
  folder.Keep();
  EXPECT_EQ(Places("kept").size(), 1u);
}

TEST_F(SaveFolders, WriteOnAThreadAndTellWhatFailed) {
  SaveFolder& folder = Start();
  folder.Write(::Day(1));
  folder.WriteLater(::Day(2));
  folder.WriteLater(::Day(3));
  EXPECT_EQ(folder.Read("c"), "day 3") << "whoever reads waits for it";
  EXPECT_EQ(folder.Failure(), "");
  fs::create_symlink("/dev/full", around.folder / "b-tmp");
  folder.WriteLater(::Day(4));
  EXPECT_EQ(folder.Read("a"), "day 3");
  EXPECT_NE(folder.Failure().find("No space left on device"), std::string::npos);
  EXPECT_EQ(Day(), 3);
  folder.Write(::Day(5));
  EXPECT_EQ(folder.Failure(), "");
  EXPECT_EQ(Day(), 5);
}

TEST_F(SaveFolders, TakeOverWhatAnOlderProgramHasWritten) {
  Start().Write(::Day(1));
  for (const std::string& name : kNames) WriteThrough(around.folder / name, "day 2");
  WriteThrough(around.folder / "a-tmp", "day 1");  // it fits the list, but the others do not any more
  Start();
  EXPECT_EQ(Day(), 2);
  EXPECT_FALSE(SaveFolder::Current().WhatWasLost());
}
