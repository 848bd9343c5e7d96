#include "model/idlekit/DemoGenerator.h"

#include <chrono>
#include <functional>

#include "engine/object/Log.h"
#include "engine/reflect/Describe.h"
#include "engine/text/Format.h"
#include "model/idlekit/World.h"
#include "utility/runtime/GUIDAttribute.h"

namespace ElbrinExtra::Idle {

DESCRIBE(DemoGeneratorManager) {
  type.Field<&DemoGeneratorManager::guid>("guid").With<GUIDAttribute>();
  type.Field<&DemoGeneratorManager::generators>("generators");
}
DESCRIBE(DemoGenerator) {
  type.Field<&DemoGenerator::incrementIncomes>("incrementIncomes");
  type.Field<&DemoGenerator::stepIncomes>("stepIncomes");
  type.Method<&DemoGenerator::TestCurrency>("TestCurrency");
  type.Method<&DemoGenerator::TestCurrencyAccum>("TestCurrencyAccum");
  type.Method<&DemoGenerator::TestStep>("TestStep");
}

void DemoGeneratorManager::WakeUp(Idle::World* world) { world_ = world; }

std::vector<ISaveable*> DemoGeneratorManager::AllSavables() {
  std::vector<ISaveable*> all{this};
  for (const auto& generator : generators) {
    if (generator) all.push_back(generator.Get());
  }
  return all;
}

namespace {

double Measure(std::string_view label, int times, const std::function<double()>& compute) {
  const auto start = std::chrono::steady_clock::now();
  double value = 0;
  for (int i = 0; i < times; ++i) value = compute();
  const auto taken = std::chrono::steady_clock::now() - start;
  const auto milliseconds = std::chrono::duration_cast<std::chrono::milliseconds>(taken).count();
  engine::LogInfo(engine::Format("{0}: {1}ms _ value = {2}", label, milliseconds, value));
  return value;
}

void Compare(double a, double b) { engine::LogInfo(engine::Format("{0} (d = {1})", a == b, a - b)); }

}  // namespace

void DemoGenerator::TestCurrency() const {
  const IncrementNumber& income = incrementIncomes;
  const double level = 317567;
  const double manual = Measure("Manual", 10'000'000, [&] { return income.GetValue(level); });
  Compare(manual, Measure("Auto", 10'000'000, [&] { return income.GetValueAuto(level); }));
}

void DemoGenerator::TestCurrencyAccum() const {
  const double normal = Measure("Normal", 10'000, [&] { return incrementIncomes.GetValue(0, 1000, 1); });
  Compare(normal, Measure("Brute", 10'000, [&] { return incrementIncomes.GetValueBrute(0, 1000, 1); }));
}

void DemoGenerator::TestStep() const {
  const double normal = Measure("Normal", 1, [&] { return stepIncomes.GetSum(77, 999'999, false); });
  Compare(normal, Measure("Brute", 1, [&] { return stepIncomes.GetSumBrute(77, 999'999, false); }));
}

}  // namespace ElbrinExtra::Idle
