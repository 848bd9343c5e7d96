#include <algorithm>
#include <cmath>

#include "app/world/World.h"
#include "commerce/orders/LegendarySupervisor.h"
#include "commerce/orders/OrderManager.h"
#include "commerce/orders/SupervisorManager.h"
#include "model/idle/OrderParameters.h"

// The figures from which an order manager makes new orders.

using Corvane::Idle::IParameter;
using ElbrinExtra::RangeFloat;
using QuantityType = Order::QuantityType;
using QualityType = Order::QualityType;

namespace {

/// What he is worth, or `neutral` without him.
template <class T>
SecuredDouble ValueOf(const OrderManager& orders, T* (SupervisorManager::*slot)() const, double neutral) {
  const SupervisorManager* supervisors = orders.SupManager();
  const T* supervisor = supervisors ? (supervisors->*slot)() : nullptr;
  return supervisor ? supervisor->FinalValue() : SecuredDouble(neutral);
}

}  // namespace

IParameter* OrderManager::ShopValueMultParameter() const { return parameters->ShopValueMult(); }
IParameter* OrderManager::MaxCapParameter() const { return parameters->MaxCap(); }
IParameter* OrderManager::WaitReductionParameter() const { return parameters->WaitReduction(); }
IParameter* OrderManager::ValueMultParameter() const { return parameters->ValueMultFinal(); }
IParameter* OrderManager::FewBizAddParameter() const { return parameters->FewBizPointAdd(); }
IParameter* OrderManager::AverageBizAddParameter() const { return parameters->AverageBizPointAdd(); }
IParameter* OrderManager::PlentyBizAddParameter() const { return parameters->PlentyBizPointAdd(); }
IParameter* OrderManager::FlashSaleDurationAddParameter() const { return parameters->FlashSaleDurationAdd(); }
IParameter* OrderManager::FlashSaleDurationAdd_Final_Parameter() const {
  return parameters->FlashSaleDurationAdd_Final();
}

SecuredDouble OrderManager::GetWaitTimeFinal() const {
  const SecuredDouble magnet = ValueOf(*this, &SupervisorManager::SaleSup_ClientMagnet, 0);
  return SecuredDouble::Max(1, kLongestWait - WaitReductionParameter()->Value() / 4 - magnet);
}
SecuredDouble OrderManager::GetMaxCapAdd() const {
  return MaxCapParameter()->Value() / 5 + ValueOf(*this, &SupervisorManager::SaleSup_MktExpert, 0);
}
SecuredDouble OrderManager::GetValueMultFinal() const {
  return 1 + (ValueMultParameter()->Value() - 1) / 5 +
         (ValueOf(*this, &SupervisorManager::SaleSup_CashMaker, 1) - 1) +
         (ValueOf(*this, &SupervisorManager::LegendSup_Sale, 1) - 1);
}
SecuredDouble OrderManager::GetValueMultStatisticsAvg() const {
  const ::OrderConfig* config = OrderConfig();
  return config
             ? (config->vBad.Avg() + config->vAverage.Avg() + config->vGood.Avg()) / 3 * GetValueMultFinal()
             : SecuredDouble(1);
}

std::int32_t OrderManager::GetBizPoint(QuantityType quantity) const {
  const bool isFew = quantity <= QuantityType::Few, isAverage = quantity <= QuantityType::Average;
  const std::int32_t base = isFew ? baseBizPointFew : isAverage ? baseBizPointAverage : baseBizPointPlenty;
  const IParameter* more = isFew       ? FewBizAddParameter()
                           : isAverage ? AverageBizAddParameter()
                                       : PlentyBizAddParameter();
  const SecuredDouble miner = ValueOf(*this, &SupervisorManager::SaleSup_BizMiner, 1);
  return (base * miner + more->Value() / 5).Round().AsInt();
}

// ---- how much an order wants

double OrderManager::CalculateAmount(const QuantityConfig& config, double productivityInMinute,
                                     std::optional<float> overrideRnd) const {
  const auto take = [&](const RangeFloat& range) {
    return overrideRnd ? range.Lerp(*overrideRnd) : range.Rnd();
  };
  if (!(productivityInMinute > 0)) return take(config.noProductivity);
  const bool isLow = productivityInMinute <= OrderConfig()->lowProductivityThreshold;
  const float bonus = GetMaxCapAdd().AsFloat();
  RangeFloat range = isLow ? config.lowProductivityMinutes : config.normalProductivity;
  range.a *= 1 + bonus * config.bizCapEffectMin;
  range.b *= 1 + bonus * config.bizCapEffectMax;
  return isLow ? take(range) * productivityInMinute : take(range);
}

bool OrderManager::IsStockSufficient(const QuantityConfig& config, double productivityInMinute,
                                     std::int32_t inStock) const {
  return inStock >= CalculateAmount(config, productivityInMinute, 0.0f);
}
bool OrderManager::CanCoverAllStock(const QuantityConfig& config, double productivityInMinute,
                                    std::int32_t inStock) const {
  return inStock <= CalculateAmount(config, productivityInMinute, 1.0f);
}

OrderManager::SizedAmount OrderManager::CalculateAmount(QuantityType quantity, double productivityInSecond,
                                                        std::int32_t inStock) const {
  const double production = productivityInSecond * 60;
  const QuantityConfig* config = &OrderConfig()->GetQuantityConfig(quantity);
  std::optional<QuantityType> smaller;
  if (!IsStockSufficient(*config, production, inStock)) {
    for (const QuantityType size : {QuantityType::Average, QuantityType::Few}) {
      const QuantityConfig& other = OrderConfig()->GetQuantityConfig(size);
      if (size >= quantity || !CanCoverAllStock(other, production, inStock)) continue;
      smaller = size;
      config = &other;
      if (IsStockSufficient(other, production, inStock)) break;
    }
  }
  const double raw = CalculateAmount(*config, production, {});
  return {raw > inStock ? inStock : engine::ToInt(std::max(1.0, raw)), smaller};
}

// ---- what it pays

SecuredDouble OrderManager::CalculateValueMult(QualityType quality) const {
  const ::OrderConfig& config = *OrderConfig();
  const RangeFloat range = quality == QualityType::Bad       ? config.vBad
                           : quality == QualityType::Average ? config.vAverage
                           : quality == QualityType::Good    ? config.vGood
                                                             : RangeFloat{1, 1};
  return range.Rnd() * GetValueMultFinal();
}

double OrderManager::CalculateResourceAmount(const Order& order, ResourceType resource) const {
  for (const auto& one : OrderConfig()->GetQuantityConfig(order.quantity).resourceAmounts) {
    if (one.resource == resource) return engine::RoundToEven(one.amount.Rnd());
  }
  return 1;
}

double OrderManager::CalculateResourceScaling(const Order& order, float storageCapacity) {
  const float ratio = order.GetVolumeValues().total / std::max(kLeastCapacity, storageCapacity);
  return ratio >= 0.9f ? 1.6 : ratio >= 0.7f ? 1.4 : ratio >= 0.5f ? 1.2 : 1;
}

float OrderManager::CalculateGoodDealPoint(const Order& order) {
  const auto size = static_cast<std::int32_t>(order.quantity);
  const auto quality = static_cast<std::int32_t>(order.quality);
  return (size < 2 ? 1.2f : size < 9 ? 2.3f : 3.4f) + (quality < 2 ? 1.0f : quality < 9 ? 2.0f : 3.0f);
}
