#include "engine/platform/InputFeed.h"

#include <SDL_events.h>
#include <gtest/gtest.h>

#include "engine/input/Input.h"
#include "engine/platform/Clipboard.h"
#include "tests/TestRuntime.h"

using namespace engine;

namespace {

class InputFeedTest : public testing::Test {
 protected:
  InputFeedTest() { feed.SetSize({100, 200}, {200, 400}); }  // two pixels a point

  void Button(std::uint32_t type, int x, int y, std::uint8_t button = SDL_BUTTON_LEFT) {
    SDL_Event event{};
    event.type = type;
    event.button.button = button;
    event.button.x = x;
    event.button.y = y;
    feed.Take(event);
  }
  void Touch(std::uint32_t type, std::int64_t id, float x, float y) {
    SDL_Event event{};
    event.type = type;
    event.tfinger.fingerId = id;
    event.tfinger.x = x;
    event.tfinger.y = y;
    feed.Take(event);
  }
  void Press(SDL_Keycode key, int mod = KMOD_NONE) {
    SDL_Event event{};
    event.type = SDL_KEYDOWN;
    event.key.keysym.sym = key;
    event.key.keysym.mod = static_cast<std::uint16_t>(mod);
    feed.Take(event);
  }

  TestRuntime game;
  Input& input = Input::Current();
  InputFeed feed;
};

TEST_F(InputFeedTest, MouseIsFingerZeroInPixelsFromTheLowerLeft) {
  Button(SDL_MOUSEBUTTONDOWN, 10, 20, SDL_BUTTON_RIGHT);
  game.Step(0.1f);
  EXPECT_TRUE(input.Fingers().empty());
  Button(SDL_MOUSEBUTTONDOWN, 10, 20);
  game.Step(0.1f);
  ASSERT_TRUE(input.Find(0));
  EXPECT_EQ(input.Find(0)->position, glm::vec2(21, 359));
  Button(SDL_MOUSEBUTTONUP, 10, 20);
  game.Step(0.1f);
  EXPECT_FALSE(input.Find(0)->IsDown());
}

TEST_F(InputFeedTest, FingersGetTheSmallestFreeNumber) {
  Touch(SDL_FINGERDOWN, 7001, 0.5f, 0.25f);
  Touch(SDL_FINGERDOWN, 7002, 0.1f, 0.1f);
  game.Step(0.1f);
  ASSERT_TRUE(input.Find(0) && input.Find(1));
  EXPECT_EQ(input.Find(0)->position, glm::vec2(100, 300));
  Touch(SDL_FINGERUP, 7001, 0.5f, 0.25f);
  game.Run(0.2);
  EXPECT_FALSE(input.Find(0));
  Touch(SDL_FINGERDOWN, 7003, 0.5f, 0.5f);
  game.Step(0.1f);
  EXPECT_TRUE(input.Find(0));
  EXPECT_TRUE(input.Find(1));
}

TEST_F(InputFeedTest, LeavingTheWindowLetsGoOfEverything) {
  Button(SDL_MOUSEBUTTONDOWN, 10, 20);
  Touch(SDL_FINGERDOWN, 5, 0, 0);
  Touch(SDL_FINGERDOWN, 6, 0, 0);
  Press(SDLK_AC_BACK);
  game.Step(0.1f);
  EXPECT_TRUE(input.IsHeld(Key::Escape));
  feed.ReleaseAll();
  game.Run(0.3);
  EXPECT_TRUE(input.Fingers().empty());
  EXPECT_FALSE(input.IsHeld(Key::Escape));
}

TEST_F(InputFeedTest, PastingIsTyping) {
  SetClipboardText("birch");
  Press(SDLK_v);
  game.Step(0.1f);
  EXPECT_EQ(input.Typed(), "");
  Press(SDLK_v, KMOD_LCTRL);
  game.Step(0.1f);
  EXPECT_EQ(input.Typed(), "birch");
}

}  // namespace
