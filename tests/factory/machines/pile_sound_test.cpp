#include "factory/machines/PileSound.h"

#include "app/view/AudioSourcePlayer.h"
#include "engine/audio/AudioClip.h"
#include "tests/factory/logistics/TestStorages.h"

TEST_F(Storages, AreHeardWhenSomethingIsSetDown) {
  CommonStorage* pile = Make(20, 3);
  engine::SceneObject* child = engine::Spawn("sound", &pile->Owner());
  const auto thud = engine::Make<engine::AudioClip>();
  thud->layers.resize(1);  // 0.2 s
  const auto* source = child->Add<engine::AudioSource>([&](engine::AudioSource& s) { s.clip = thud.get(); });
  child->Add<AudioSourcePlayer>();
  child->Add<PileSound>();
  game.Run(2);
  EXPECT_FALSE(source->IsPlaying()) << "what lies there is silent";
  int heard = 0;
  bool before = false;
  for (int i = 0; i < 100; ++i) {  // ten seconds
    if (i % 10 == 0) pile->Push(MakeLog());
    if (i % 10 == 1) pile->Push(MakeLog());
    if (i % 10 > 2 && pile->Data()->Count() > 5) pile->Pop();
    game.Step(0.1f);
    heard += source->IsPlaying() && !before;
    before = source->IsPlaying();
  }
  EXPECT_GE(heard, 5);
  EXPECT_LE(heard, 10);
  game.Run(2);
  pile->Pop();
  game.Step(0.1f);
  EXPECT_FALSE(source->IsPlaying());
}
