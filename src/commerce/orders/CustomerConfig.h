#pragma once
#include <string_view>
#include <vector>

#include "commerce/orders/Customer.h"

/// All customers of the game: content/CustomerConfig.yaml. Where one is looked for, the first that fits
/// counts.
class CustomerConfig : public engine::Asset {
  DESCRIBED(CustomerConfig, engine::Asset)

 public:
  std::vector<engine::Ref<Customer>> customers;

  /// Null while there is no such file.
  static CustomerConfig* Instance();

  /// With `fallback`, an unknown id finds somebody who is no VIP.
  Customer* FindCustomer(std::string_view id, bool fallback) const;
  Customer* GetVIPCustomer() const;
  Customer* GetFlashConstructionCustomer() const;
  /// The others who order from the workshop.
  std::vector<Customer*> GetConstructionCustomers() const;
};
