#include "screens/orders/AOrderSection.h"

#include <algorithm>
#include <cmath>

#include "app/world/Universe.h"
#include "app/world/World.h"
#include "commerce/orders/OrderManager.h"
#include "engine/reflect/Describe.h"
#include "ui/framework/Countdown.h"
#include "ui/framework/T.h"

DESCRIBE(IOrderSection) {}
DESCRIBE(AOrderSection) {
  type.Field<&AOrderSection::onNeedResize>("onNeedResize");
  type.Property<&AOrderSection::World>("World");
  type.Property<&AOrderSection::OrderManager>("OrderManager");
}

Corvane::Idle::World* AOrderSection::World() const { return Corvane::Idle::Universe::CurrentWorld(); }
::OrderManager* AOrderSection::OrderManager() const { return World() ? World()->OrderManager() : nullptr; }

std::string AOrderSection::NextOneText(double seconds) {
  return T::Say("Order/The next one in {X}", Corvane::Countdown::Format(std::ceil(std::max(seconds, 0.0))));
}

const std::vector<std::string>& AOrderSection::BindingFilters() const {
  static const std::vector<std::string> filters{"default", "interval"};
  return filters;
}
