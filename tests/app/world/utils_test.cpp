#include "app/world/Utils.h"

#include <gtest/gtest.h>

#include "app/world/PhoneUtils.h"
#include "app/world/User.h"
#include "tests/TestRuntime.h"

TEST(Utils, AlertsAreAnsweredOnce) {
  TestRuntime game;
  engine::Object owner;
  std::string told;
  const auto ask = [&](
                       const char* name, std::function<void()> then = [] {}) {
    Utils::ShowSystemAlert(name, "?", "Yes", "No", {}, {&owner, [&told, name, then](std::int32_t button) {
                                                          told += name + std::to_string(button) + " ";
                                                          then();
                                                        }});
  };
  Utils::OnNativeDialogClicked(0);
  ask("a", [&] { ask("b"); });
  Utils::OnNativeDialogClicked(1);
  EXPECT_FALSE(game.HasLogged("Alert callback is not null"));
  Utils::OnNativeDialogClicked(0);
  Utils::OnNativeDialogClicked(0);
  EXPECT_EQ(told, "a1 b0 ") << "an alert opened in an answer waits for its own";
  ask("c");
  ask("d");
  EXPECT_TRUE(game.HasLogged("Alert callback is not null"));
  Utils::OnNativeDialogClicked(2);
  EXPECT_EQ(told, "a1 b0 d2 ");
}

TEST(UtilsAndroid, LeadsToPagesOnTheWeb) {
  TestRuntime game;
  std::string opened;
  engine::SetLinkOpener([&opened](const std::string& address) { return opened += address + " ", true; });
  UtilsAndroid::OpenFacebook("42");
  UtilsAndroid::OpenTwitter("oak");
  engine::SetLinkOpener({});
  EXPECT_EQ(opened, "https://www.facebook.com/42 https://twitter.com/oak ");

  for (const int button : {1, 0}) {
    EXPECT_FALSE(game.HasLogged("This build has no store"));
    UtilsAndroid::ShowRatePopup("Do you like it?", "", "Rate", "Later");
    Utils::OnNativeDialogClicked(button);
  }
  EXPECT_TRUE(game.HasLogged("This build has no store"));
}

TEST(Utils, WritesTexts) {
  const std::string name = Utils::NewGuid(32);
  EXPECT_EQ(name.size(), 32u);
  EXPECT_EQ(name.find_first_not_of("0123456789abcdef"), std::string::npos) << name;
  EXPECT_NE(name, Utils::NewGuid(32));
  EXPECT_EQ(Utils::NewGuid(8).size(), 8u);
  EXPECT_THROW(Utils::NewGuid(33), std::exception);
  EXPECT_THROW(Utils::NewGuid(-1), std::exception);
  OrderedMap<std::string, std::string> dictionary;
  EXPECT_EQ(Utils::ToJsonString(dictionary), "{}");
  dictionary["b"] = "1";
  dictionary["a"] = "2";
  EXPECT_EQ(Utils::ToJsonString(dictionary), R"({"b" : "1", "a" : "2"})");
}

TEST(User, KeepsHisIdentity) {
  TestRuntime game;
  const std::string id = User::Current().ID();
  EXPECT_EQ(id.size(), 36u);
  const User later;
  EXPECT_EQ(later.ID(), id);
  EXPECT_EQ(later.SegmentName(), User::SegmentNames[later.Segment()]);
  EXPECT_LT(later.RandomChoice(7), 7u);
  EXPECT_EQ(later.RandomChoice(-1), 0u);
}
