#include "ui/framework/Aggregator.h"

#include <type_traits>

#include "engine/object/Log.h"
#include "engine/reflect/Describe.h"
#include "engine/text/Format.h"

namespace Corvane {

DESCRIBE(Aggregator) {
  type.Field<&Aggregator::value>("value");
  type.Method<&Aggregator::Sum>("Sum");
  type.Method<&Aggregator::SetQueue>("SetQueue");
}

namespace {

template <class T> bool LogSum(const char* pattern, const std::vector<engine::Value>& values) {
  std::conditional_t<std::is_integral_v<T>, std::int64_t, T> sum = 0;
  bool any = false;
  for (const engine::Value& value : values) {
    const T* number = value.As<T>();
    if (!number) continue;
    sum += *number;
    any = true;
  }
  if (any) engine::LogInfo(engine::Format(pattern, sum));
  return any;
}

}  // namespace

void Aggregator::Sum(const std::vector<engine::Value>& values) {
  const bool isKnown = LogSum<std::int32_t>("SUM(int) = {0}", values) ||
                       LogSum<float>("SUM(float) = {0}", values) ||
                       LogSum<double>("SUM(double) = {0}", values);
  if (!isKnown) engine::LogError("Data Failed");
}

void Aggregator::SetQueue(const std::vector<engine::Ref<engine::Material>>& values) {
  for (const engine::Ref<engine::Material>& material : values) {
    if (!material) continue;
    material->SetRenderQueue(value);
    engine::LogInfo(engine::Format("{0} queue {1}", material->Name(), value));
  }
}

}  // namespace Corvane
