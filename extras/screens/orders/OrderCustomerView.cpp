#include "screens/orders/OrderCustomerView.h"

#include "commerce/orders/Customer.h"
#include "commerce/orders/Order.h"
#include "engine/object/Follow.h"
#include "engine/reflect/Describe.h"
#include "ui/framework/T.h"
#include "utility/core/RandomPicks.h"

DESCRIBE(OrderCustomerView) {
  type.Property<&OrderCustomerView::Order>("Order");
  type.Property<&OrderCustomerView::Customer>("Customer");
  type.Property<&OrderCustomerView::Speech>("Speech");
  type.Property<&OrderCustomerView::RejectedSpeech>("RejectedSpeech");
}

const std::vector<std::string>& OrderCustomerView::BindingFilters() const {
  static const std::vector<std::string> filters{"default", "dynamic"};
  return filters;
}

std::string OrderCustomerView::Speech() const { return T::Say(speechKey_); }
std::string OrderCustomerView::RejectedSpeech() const { return T::Say(rejectedSpeechKey_); }

void OrderCustomerView::Setup(const std::shared_ptr<::Order>& order) {
  Listen(false);
  order_ = order;
  customer_ = order ? order->Customer() : nullptr;
  if (customer_) {
    const ElbrinExtra::SeedFunction<std::string> seed = [&order](const std::string& line) {
      return line + order->guid;
    };
    speechKey_ = ElbrinExtra::GetRandom(customer_->speeches, seed);
    rejectedSpeechKey_ = ElbrinExtra::GetRandom(customer_->rejectSpeeches, seed);
  }
  Listen(true);
  TriggerChanged(-1);
}

void OrderCustomerView::Listen(bool listen) {
  if (!order_) return;
  Follow<&OrderCustomerView::OnOrderChanged>(order_->OnAccepted, this, listen);
  Follow<&OrderCustomerView::OnOrderChanged>(order_->OnRejected, this, listen);
  Follow<&OrderCustomerView::OnDelivery>(order_->OnFulfilling, this, listen);
}
