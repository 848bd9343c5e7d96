#include "screens/common/Spending.h"

#include "app/world/World.h"
#include "engine/scene/Component.h"
#include "utility/runtime/Logger.h"

namespace Corvane {

bool Spend(const engine::Component& view, Idle::World& world, Idle::Currency currency, SecuredDouble price) {
  switch (currency) {
    case Idle::Currency::Gold:
      world.SpendGold(price);
      return true;
    case Idle::Currency::Diamond:
      world.SpendDiamond(price);
      return true;
    case Idle::Currency::BizPoint:
      world.SpendBizPoint(price);
      return true;
    default:
      Logger::Error(&view, engine::TypeName(typeid(view)), "Nothing to spend");
      return false;
  }
}

}  // namespace Corvane
