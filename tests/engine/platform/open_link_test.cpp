#include "engine/platform/OpenLink.h"

#include <gtest/gtest.h>

#include <chrono>
#include <thread>

#include "tests/TestRuntime.h"

using namespace engine;

TEST(OpenLink, PassesOnlyWebAndMailAddresses) {
  TestSurroundings surroundings;
  std::vector<std::string> opened;
  SetLinkOpener([&opened](const std::string& address) {
    opened.push_back(address);
    return true;
  });
  for (const char* good :
       {"https://timbrex.example/a?b=c", "HTTP://timbrex.example", "mailto:help@timbrex.example"}) {
    EXPECT_TRUE(OpenLink(good)) << good;
  }
  for (const char* bad : {"", "https://", "file:///etc/passwd", "--help", "javascript:alert(1)",
                          "https://a b", "https://a\nb", "timbrex.example"}) {
    EXPECT_FALSE(OpenLink(bad)) << bad;
  }
  SetLinkOpener({});
  EXPECT_EQ(opened.size(), 3u);
}

TEST(OpenLink, GivesTheDesktopTheAddressAsItStands) {
  TestSurroundings surroundings;
  const std::string path = getenv("PATH"), answer = surroundings.folder / "answer";
  const auto program = surroundings.folder / "xdg-open";
  WriteFile(program,
            "#!/bin/sh\nprintf %s \"$1\" >" + answer + ".new && mv " + answer + ".new " + answer + "\n");
  std::filesystem::permissions(program, std::filesystem::perms::owner_all);
  setenv("PATH", (surroundings.folder.string() + ":" + path).c_str(), 1);
  const std::string address = "https://timbrex.example/$(id)?a=1&b='2';c";
  EXPECT_TRUE(OpenLink(address));
  setenv("PATH", path.c_str(), 1);
  for (int i = 0; i < 500 && !std::filesystem::exists(answer); ++i) {
    std::this_thread::sleep_for(std::chrono::milliseconds(10));
  }
  EXPECT_EQ(ReadFile(answer), address);
}
