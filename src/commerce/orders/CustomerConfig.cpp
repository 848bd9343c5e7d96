#include "commerce/orders/CustomerConfig.h"

#include <algorithm>

#include "engine/content/Content.h"
#include "engine/object/Static.h"
#include "engine/reflect/Describe.h"

DESCRIBE(CustomerConfig) { type.Field<&CustomerConfig::customers>("customers"); }

CustomerConfig* CustomerConfig::Instance() {
  auto& current = engine::Static<engine::Ref<CustomerConfig>>();
  if (!current) current = engine::Content::Current().Get<CustomerConfig>("CustomerConfig");
  return current.Get();
}

namespace {

template <class F> Customer* FirstCustomer(const CustomerConfig& config, F fits) {
  const auto found = std::find_if(config.customers.begin(), config.customers.end(),
                                  [&fits](const auto& one) { return fits(*one); });
  return found == config.customers.end() ? nullptr : found->Get();
}

}  // namespace

Customer* CustomerConfig::FindCustomer(std::string_view id, bool fallback) const {
  Customer* found = FirstCustomer(*this, [id](const Customer& one) { return one.guid == id; });
  return found || !fallback ? found : FirstCustomer(*this, [](const Customer& one) { return !one.isVip; });
}
Customer* CustomerConfig::GetVIPCustomer() const {
  return FirstCustomer(*this, [](const Customer& one) { return one.isVip && !one.forConstruction; });
}
Customer* CustomerConfig::GetFlashConstructionCustomer() const {
  return FirstCustomer(*this, [](const Customer& one) { return one.forConstruction && one.isFlash; });
}
std::vector<Customer*> CustomerConfig::GetConstructionCustomers() const {
  std::vector<Customer*> found;
  for (const auto& one : customers) {
    if (one->forConstruction && !one->isFlash) found.push_back(one.Get());
  }
  return found;
}
