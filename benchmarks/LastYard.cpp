// uses: app/start
// A picture of the last yard, beside one of the fifth: each with all machines, and its whole land in view.
#include <epoxy/gl.h>

#include "benchmarks/Compare.h"
#include "benchmarks/GameContent.h"
#include "benchmarks/LateGame.h"
#include "engine/platform/OffscreenContext.h"
#include "engine/platform/Screen.h"
#include "engine/render/Device.h"
#include "engine/render/RenderWorld.h"
#include "progression/ChestOpening.h"
#include "ui/framework/popups/PopupController.h"

namespace {

/// Seconds for a picture, the best of some.
double DrawYard(int number) {
  while (LateGame::World().PrestigeIndex() + 1 < number) {
    LateGame::World().Prestige();
    while (LateGame::World().IsPrestiging()) LateGame::Frame();
  }
  LateGame::BuyAll();
  LateGame::PlayMinute();
  ChestOpening::Instance().Close();  // the gifts of the move lie over the yard
  Corvane::PopupController::Instance()->DismissAll(false);
  engine::Device device;
  device.screen =
      engine::Make<engine::Texture>(engine::Screen::Current().width, engine::Screen::Current().height);
  const auto draw = [&device] {
    LateGame::Frame();
    device.Draw(engine::RenderWorld::Current().SeeAll());
    glFinish();
  };
  double best = 1e9;
  for (int i = 0; i < 40; ++i) best = std::min(best, compare::Measure(draw, 1));
  return best;
}

}  // namespace

int main() {
  const EmptySaves saves;
  engine::Runtime runtime;
  LoadContent();
  engine::HttpRequest::isPatient = true;
  Opening::Begin();
  while (!Opening::IsDone()) LateGame::Frame();
  const engine::OffscreenContext context;
  const double fifth = DrawYard(5), last = DrawYard(14);
  std::printf("%-40s", "a picture of the last yard, to the fifth");
  compare::PrintTime(last);
  compare::PrintTime(fifth);
  std::printf("%9.2f  <= %-5g %s\n", last / fifth, 1.1, last <= fifth * 1.1 ? "ok" : "short");
}
