#include "ui/framework/switches/UIValueTrigger.h"

#include "engine/reflect/Describe.h"

namespace Corvane {

DESCRIBE(UIValueTrigger::Provider) {
  type.Field<&Provider::provider>("provider");
  type.Field<&Provider::prefix>("prefix");
}
DESCRIBE(UIValueTrigger) { type.Field<&UIValueTrigger::providers>("providers"); }

std::vector<std::string> UIValueTrigger::Provider::CategoryNames() const {
  std::vector<std::string> names;
  if (provider) names = provider->CategoryNames();
  for (std::string& name : names) name = prefix + "-" + name;
  return names;
}

void UIValueTrigger::Provider::Setup(int min) {
  Min = min;
  Max = min + static_cast<int>(CategoryNames().size()) - 1;
  if (provider) provider->ValueChanged.Set<&Provider::OnValueChanged>(this);
}

void UIValueTrigger::OnWake() {
  int count = 0;
  for (const auto& provider : providers) {
    provider->Setup(count);
    provider->ValueChanged.Set<&UIValueTrigger::OnProviderChanged>(this);
    count = provider->Max + 1;
  }
}

std::vector<std::string> UIValueTrigger::CategoryNames() const {
  std::vector<std::string> all;
  for (const auto& provider : providers) {
    for (std::string& name : provider->CategoryNames()) all.push_back(std::move(name));
  }
  return all;
}

double UIValueTrigger::GetCategoryValue(int category) const {
  for (const auto& one : providers) {
    if (one->Min <= category && category <= one->Max && one->provider) {
      return one->provider->GetCategoryValue(category - one->Min);
    }
  }
  return 0;
}

void UIValueTrigger::OnProviderChanged(Provider& provider, int category, double value) {
  ValueChanged(category + provider.Min, value);
}

}  // namespace Corvane
