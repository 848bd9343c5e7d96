#include "utility/values/MonoRandom.h"

#include "engine/reflect/Describe.h"
#include "utility/core/RandomPicks.h"

namespace ElbrinExtra::DataArchitecture {

DESCRIBE(MonoRandomNumbers) {
  type.Field<&MonoRandomNumbers::randomValues>("randomValues");
  type.Method<&MonoRandomNumbers::RandomFloat>("RandomFloat");
}
DESCRIBE(MonoRandomValue) {
  type.Field<&MonoRandomValue::range>("range");
  type.Method<&MonoRandomValue::RandomFloat>("RandomFloat");
  type.Method<&MonoRandomValue::RandomInt>("RandomInt");
}

float MonoRandomNumbers::RandomFloat() const { return GetRandom(randomValues); }

}  // namespace ElbrinExtra::DataArchitecture
