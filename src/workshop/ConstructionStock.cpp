#include <algorithm>

#include "app/world/World.h"
#include "commerce/orders/OrderManager.h"
#include "engine/base/Numbers.h"
#include "workshop/ConstructionManager.h"
#include "workshop/ConstructionSite.h"
#include "workshop/ConstructionStorageGroupData.h"
#include "workshop/ConstructionSupervisor.h"

// What a workshop has in stock, and how it gets Timbrex from the factory.

namespace {

double AmountOf(const std::vector<ResourceAmount>& amounts, ResourceType resource) {
  double sum = 0;
  for (const ResourceAmount& one : amounts) sum += one.resource == resource ? one.amount : 0;
  return sum;
}

constexpr double kUnlimitedCapacity = 1000;  // while nobody looks after the storages
constexpr std::int32_t kUsualOrder = 50;     // Timbrex

}  // namespace

double ConstructionManager::GetResourceAmount(ResourceType resource) const {
  return AmountOf(resources_, resource);
}

double ConstructionManager::GetResourceCapacity(ResourceType resource) const {
  if (!IsSiteBuilt()) return AmountOf(storageCapacity_ConstructionSite, resource);
  const ConstructionSupervisor* storage = Supervisor_Storage();
  return storage ? double{storage->GetResourceCapacity(resource)} : kUnlimitedCapacity;
}

void ConstructionManager::SetResourceAmount(ResourceType resource, double target) {
  const auto isIt = [resource](const ResourceAmount& one) { return one.resource == resource; };
  const auto first = std::find_if(resources_.begin(), resources_.end(), isIt);
  if (target <= 0) {
    std::erase_if(resources_, isIt);
  } else if (first == resources_.end()) {
    resources_.push_back({resource, target});
  } else {
    first->amount = target;
    resources_.erase(std::remove_if(first + 1, resources_.end(), isIt), resources_.end());
  }
  OnResourceChanged(resource, target);
  Announce(resource == ResourceType::Timbrex ? kTimbrex : resource == ResourceType::Nail ? kNails : kPaint);
  if (resource == ResourceType::Timbrex) UpdateTimbrexStorage();
}
void ConstructionManager::UpdateTimbrexStorage() {
  if (storageGroup)
    storageGroup->RetainPackages(static_cast<float>(GetResourceAmount(ResourceType::Timbrex)));
}

void ConstructionManager::ChangeResourceAmount(ResourceType resource, double change, bool allowOverCapacity) {
  const double amount = GetResourceAmount(resource);
  if (change > 0 && !allowOverCapacity) {
    change = std::max(0.0, std::min(change, GetResourceCapacity(resource) - amount));
  }
  if (change != 0) SetResourceAmount(resource, amount + change);
}

bool ConstructionManager::HasEnoughResource(ResourceType resource, double amount) const {
  return amount <= GetResourceAmount(resource);
}
bool ConstructionManager::HasEnoughResource(const ResourceAmount& amount) const {
  return HasEnoughResource(amount.resource, amount.amount);
}
bool ConstructionManager::HasEnoughResource(const std::vector<ResourceAmount>& amounts) const {
  return std::all_of(amounts.begin(), amounts.end(),
                     [this](const ResourceAmount& one) { return HasEnoughResource(one); });
}
void ConstructionManager::SpendResource(const std::vector<ResourceAmount>& amounts) {
  for (const ResourceAmount& one : amounts) SpendResource(one);
}

void ConstructionManager::AddResourceFromMainOrder(ResourceType resource, double amount) {
  if (std::find(received_.begin(), received_.end(), resource) == received_.end()) {
    received_.push_back(resource);
  }
  ChangeResourceAmount(resource, amount);
}

void ConstructionManager::ClearResources() {
  for (const ResourceType resource : ResourceTypeUtils::AllTypes) SetResourceAmount(resource, 0);
}
/// In silence.
void ConstructionManager::ClampResourceAmounts() {
  for (ResourceAmount& one : resources_) one.amount = std::min(one.amount, GetResourceCapacity(one.resource));
}

// ---- Timbrex

OrderManager* ConstructionManager::MainOrders() const { return World() ? World()->OrderManager() : nullptr; }

std::int32_t ConstructionManager::RoomForTimbrex() const {
  return engine::ToInt(GetResourceCapacity(ResourceType::Timbrex) - GetResourceAmount(ResourceType::Timbrex));
}

std::int32_t ConstructionManager::NextTimbrexOrder() const {
  if (!IsAvailable() || !MainOrders() || MainOrders()->OrderForConstruction()) return 0;
  double amount = kUsualOrder;
  if (!IsSiteBuilt()) {
    const ConstructionSiteStage* stage = site->CurrentStage();
    if (!stage || stage->IsBuilding() || stage->IsAffordable()) return 0;
    amount = stage->RequiredTimbrexs() - GetResourceAmount(ResourceType::Timbrex);
  }
  return std::clamp(engine::ToInt(amount), 0, std::max(0, RoomForTimbrex()));
}

void ConstructionManager::RequestTimbrexOrder(std::int32_t amount) {
  OrderManager* orders = MainOrders();
  if (!orders || orders->OrderForConstruction()) return;
  amount = std::min(amount, RoomForTimbrex());
  if (amount < 1) return;
  const auto order = orders->GenerateConstructionOrder(static_cast<float>(amount), !IsSiteBuilt());
  if (order) orders->RegisterOrders({order});
}

void ConstructionManager::EnsureTimbrexOrderForSiteBuild() {
  if (!IsSiteBuilt()) AutoRequestTimbrexOrder();
}
