#pragma once
#include "model/idlekit/ALevelable.h"

namespace ElbrinExtra::Idle {

class DemoGenerator;
class World;

/// Generators of the sample, saved together.
class DemoGeneratorManager : public engine::Asset, public ISaveable {
  DESCRIBED(DemoGeneratorManager, engine::Asset)

 public:
  std::string guid;
  std::vector<engine::Ref<DemoGenerator>> generators;

  Idle::World* World() const { return world_.Get(); }
  void WakeUp(Idle::World* world);
  void Begin() {}
  void End() {}

  std::string SaveKey() const override { return guid; }
  std::vector<ISaveable*> AllSavables() override;
  std::shared_ptr<ISaveableData> GetSaveData() const override { return nullptr; }
  void LoadFromSaveData(const std::shared_ptr<ISaveableData>&) override {}

 private:
  engine::Ref<Idle::World> world_;
};

/// Earns more with each level, and measures how fast the formulas of the kit are: each check logs two ways to
/// the same number.
class DemoGenerator : public ALevelableOf<DemoGeneratorManager> {
  DESCRIBED(DemoGenerator, ALevelable)

 public:
  IncrementNumber incrementIncomes;
  StepNumber stepIncomes;

  void TestCurrency() const;
  void TestCurrencyAccum() const;
  void TestStep() const;
};

}  // namespace ElbrinExtra::Idle
