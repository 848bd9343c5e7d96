#include "utility/values/MonoSlider.h"

#include <gtest/gtest.h>

#include "tests/Ear.h"
#include "tests/TestRuntime.h"
#include "utility/values/MonoRandom.h"

using namespace ElbrinExtra::DataArchitecture;

TEST(MonoSlider, KeepsItsValueInItsRange) {
  TestRuntime game;
  auto* slider = game.Spawn<MonoSlider>();
  slider->SetRange({10, 20});
  slider->SetValue(15);
  EXPECT_EQ(slider->Slider(), 0.5f);
  slider->SetValue(25);
  EXPECT_EQ(slider->Slider(), 1);
  EXPECT_EQ(slider->Value(), 20);
  slider->SetSlider(0.25f);
  EXPECT_EQ(slider->Value(), 12.5f);
  EXPECT_EQ(slider->GetGivingValue(0), 12.5);
  slider->SetRange({4, 4});
  slider->SetValue(4);
  EXPECT_EQ(slider->Slider(), 0);
}

TEST(MonoChase, ArrivesExactlyAndThenIsSilent) {
  TestRuntime game;
  Ear ear;
  auto* number = game.Spawn<MonoChaseFloat>();
  auto* slider = game.Spawn<MonoChaseSlider>();
  slider->SetRange({0.1f, 0.7f});
  number->OnValueChanged.Add<&Ear::Hear>(&ear);
  slider->OnValueChanged.Add<&Ear::Hear>(&ear);
  number->SetTargetValue(3);
  number->SetChaseSpeed(0);
  game.Run(1);
  EXPECT_EQ(ear.heard, 0);
  number->SetChaseSpeed(1);
  game.Run(1);
  EXPECT_NEAR(number->Value(), 1, 1e-4);
  number->SetEnabled(false);
  slider->SetTargetSlider(0.3f);
  slider->SetChaseSpeed(0.1f);
  game.Run(2);
  EXPECT_NEAR(number->Value(), 1, 1e-4) << "it waits while it is disabled";
  EXPECT_NEAR(slider->Slider(), 0.2f, 1e-4);
  number->SetEnabled(true);
  game.Run(3);
  EXPECT_EQ(number->Value(), 3);
  EXPECT_EQ(slider->Slider(), 0.3f);
  const int before = ear.heard;
  game.Run(1);
  EXPECT_EQ(ear.heard, before);
}

TEST(MonoRandom, GivesNumbersOfItsListOrRange) {
  TestRuntime game;
  auto* numbers = game.Spawn<MonoRandomNumbers>();
  EXPECT_EQ(numbers->RandomFloat(), 0);
  numbers->randomValues = {3};
  EXPECT_EQ(numbers->RandomFloat(), 3);
  auto* value = game.Spawn<MonoRandomValue>();
  value->range = {-1.5f, -1.5f};
  EXPECT_EQ(value->RandomInt(), -1);
  value->range = {5, 2};
  for (int i = 0; i < 100; ++i) EXPECT_TRUE(value->RandomFloat() >= 2 && value->RandomFloat() <= 5);
}
