#include "commerce/orders/ASSupervisorRandomizer.h"

#include "engine/base/Random.h"
#include "engine/reflect/Describe.h"

DESCRIBE(ASSupervisorRandomizer) {
  type.Field<&ASSupervisorRandomizer::randomValues>("randomValues");
  type.Property<&ASSupervisorRandomizer::RandomValue>("RandomValue");
}

void ASSupervisorRandomizer::DoBegin() {
  const auto count = static_cast<std::int32_t>(randomValues.size());
  const std::size_t last = randomIndex_;
  while (count > 1 && randomIndex_ == last) {
    randomIndex_ = static_cast<std::size_t>(engine::Random::Shared().Range(0, count));
  }
  Finish();
}
