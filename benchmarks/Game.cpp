// uses: app/start
// The whole game with everything bought: how much faster it runs than it is played, and how long a frame
// takes beside drawing it.
#include <epoxy/gl.h>

#include <cmath>

#include "app/view/WorldCam.h"
#include "app/world/WorldVisual.h"
#include "benchmarks/Compare.h"
#include "benchmarks/GameContent.h"
#include "benchmarks/LateGame.h"
#include "engine/platform/OffscreenContext.h"
#include "engine/platform/Screen.h"
#include "engine/render/Device.h"
#include "engine/render/RenderWorld.h"
#include "factory/machines/Indoor.h"
#include "progression/ChestOpening.h"
#include "ui/framework/popups/PopupController.h"

int main() {
  const EmptySaves saves;
  engine::Runtime runtime;
  LoadContent();
  LateGame::Begin();
  const double seconds = compare::Measure(LateGame::PlayMinute, 10);
  std::printf("%-40s", "a minute of the whole game, to playing it");
  compare::PrintTime(seconds);
  compare::PrintTime(60);
  std::printf("%9.0f  >= %-5d %s\n", 60 / seconds, 200, 60 / seconds >= 200 ? "ok" : "short");

  const engine::OffscreenContext context;
  engine::Device device;
  const engine::Screen& size = engine::Screen::Current();
  device.screen = engine::Make<engine::Texture>(size.width, size.height);
  AtMost("a frame of it, beside drawing it", 1, LateGame::Frame,
         [&device] { device.Draw(engine::RenderWorld::Current().SeeAll()); });

  // In a small window, while things move. Without a graphics card this is what a player waits for.
  ChestOpening::Instance().Close();  // the gifts of the last move lie over the yard
  Corvane::PopupController::Instance()->DismissAll(false);
  engine::Screen::Current() = {540, 960};
  const auto window = engine::Make<engine::Texture>(540, 960);
  engine::Device plain;
  for (engine::Device* one : {&device, &plain}) one->screen = window;
  plain.quality.smoothEdges = false;
  plain.quality.shadowSamples = 0;
  const auto play = [](engine::Device& on) {
    LateGame::Frame();
    on.Draw(engine::RenderWorld::Current().SeeAll());
    glFinish();
  };
  WorldCam& camera = *WorldVisual::Active()->Cam();
  const glm::vec3 hall = WorldVisual::Active()->Indoor()->Owner().Position();
  camera.MoveTo(hall);
  for (int i = 0; i < 120; ++i) play(device);  // until it knows what rests
  AtMost(
      "its picture, beside one without shadows", 2.2, [&] { play(device); }, [&] { play(plain); });

  const auto glide = [&](engine::Device& on) {
    const auto now = static_cast<float>(engine::Time().now);
    camera.MoveTo(hall + glm::vec3(std::sin(now), 0, std::cos(now)) * 8.0f);
    play(on);
  };
  AtMost(
      "the same while the camera moves", 3, [&] { glide(device); }, [&] { glide(plain); });
}
