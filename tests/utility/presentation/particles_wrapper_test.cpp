#include "utility/presentation/ParticlesWrapper.h"

#include <gtest/gtest.h>

#include "engine/scene/SceneObject.h"
#include "tests/TestRuntime.h"
#include "utility/presentation/MultipleParticlesListener.h"

using namespace engine;
using namespace ElbrinExtra;

namespace {

struct Heard : Object {
  void OnEvent(ParticleSystem* one) { systems.push_back(one); }
  std::vector<ParticleSystem*> systems;
};

/// One second of ten particles, each of which lives for one second.
ParticleSystem* AddPuff(SceneObject& object) {
  return object.Add<ParticleSystem>([](ParticleSystem& p) { p.loops = false; });
}

}  // namespace

TEST(ParticlesWrapper, StopsOrClearsAndTellsOfTheEnd) {
  TestRuntime game;
  ParticleSystem* smoke = AddPuff(*Spawn("smoke"));
  Heard complete, silent;
  auto* wrapper = game.Spawn<ParticlesWrapper>([&](ParticlesWrapper& w) {
    w.ps = smoke;
    w.autoEvents = true;
    w.onComplete.Add<&Heard::OnEvent>(&complete);
  });
  game.Spawn<ParticlesWrapper>([&](ParticlesWrapper& w) {
    w.ps = smoke;
    w.onComplete.Add<&Heard::OnEvent>(&silent);
  });
  game.Run(0.5);
  wrapper->PlayOrStopEmit(false);
  game.Run(0.2);
  EXPECT_FALSE(smoke->Particles().empty());
  EXPECT_TRUE(complete.systems.empty());
  game.Run(1);
  EXPECT_EQ(complete.systems, std::vector{smoke});
  EXPECT_TRUE(silent.systems.empty());

  wrapper->PlayOrClear(true);
  game.Run(0.5);
  EXPECT_FALSE(smoke->Particles().empty());
  wrapper->PlayOrClear(false);
  EXPECT_TRUE(smoke->Particles().empty());

  // What it waits for ends when it is disabled.
  wrapper->Play();
  int told = 0;
  wrapper->OnStop([&told](ParticleSystem*) { ++told; });
  wrapper->SetEnabled(false);
  game.Run(4);
  EXPECT_EQ(told, 0);
}

TEST(ParticlesWrapper, TellsOfEachFrameThatBringsParticles) {
  TestRuntime game;
  auto* sparks = game.Spawn<ParticleSystem>([](ParticleSystem& p) {
    p.rate = 0;
    p.lifetime = {9, 9};
  });
  auto* wrapper = game.Spawn<ParticlesWrapper>([sparks](ParticlesWrapper& w) { w.ps = sparks; });
  int told = 0;
  wrapper->OnEmit([&told](ParticleSystem*, const Particle&) { ++told; });
  game.Run(0.3);
  for (const int count : {1, 2, 0, 1}) {
    sparks->Emit(count);
    game.Run(0.1);
  }
  EXPECT_EQ(told, 3);
}

TEST(MultipleParticlesListener, TellsOfEachOrOfAllTogether) {
  TestRuntime game;
  SceneObject* root = Spawn("root", nullptr, false);
  ParticleSystem* first = AddPuff(*root);
  ParticleSystem* second = AddPuff(*Spawn("below", root));
  second->duration = 2;
  Heard each, all;
  const auto add = [&](Heard& heard, bool grouped) {
    return root->Add<MultipleParticlesListener>([&](MultipleParticlesListener& l) {
      l.autoSearchOnEnable = l.autoSearchOnce = true;
      l.autoSearchOnlyRoots = false;
      l.grouped = grouped;
      l.onStop.Add<&Heard::OnEvent>(&heard);
    });
  };
  MultipleParticlesListener* listener = add(each, false);
  add(all, true);
  root->SetActive(true);
  game.Run(2.3);
  EXPECT_EQ(each.systems, std::vector{first});
  EXPECT_TRUE(all.systems.empty());
  game.Run(1);
  EXPECT_EQ(each.systems, (std::vector{first, second}));
  EXPECT_EQ(all.systems, std::vector<ParticleSystem*>{nullptr});

  // Enabled again, it waits anew, but searches no more.
  AddPuff(*Spawn("late", root));
  listener->SetEnabled(false);
  listener->SetEnabled(true);
  game.Run(0.2);
  EXPECT_EQ(listener->particles.size(), 2u);
  EXPECT_EQ(each.systems.size(), 4u);
  listener->autoSearchOnlyRoots = true;
  listener->AutoSearch();
  EXPECT_EQ(listener->particles.size(), 1u);
}
