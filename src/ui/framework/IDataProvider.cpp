#include "ui/framework/IDataProvider.h"

#include "engine/reflect/Describe.h"
#include "model/values/NameMask.h"

namespace Corvane {

DESCRIBE(IDataProvider) {}

const std::vector<std::string>& IDataProvider::BindingFilters() const {
  static const std::vector<std::string> filters{"default"};
  return filters;
}

void IDataProvider::TriggerChanged(std::int32_t mask) {
  if (DataChanged.HasListeners()) DataChanged(*this, mask, GetData());
}

void IDataProvider::TriggerChangedByName(std::span<const std::string_view> names) {
  TriggerChanged(DataProviderExtension::GetFilters(*this, names));
}

std::int32_t DataProviderExtension::GetFilters(const IDataProvider& provider,
                                               std::span<const std::string_view> names) {
  return MaskOfNames(provider.BindingFilters(), names);
}

std::int32_t DataProviderExtension::GetFilters(const IDataProvider& provider,
                                               std::initializer_list<std::string_view> names) {
  return GetFilters(provider, std::span(names.begin(), names.size()));
}

}  // namespace Corvane
