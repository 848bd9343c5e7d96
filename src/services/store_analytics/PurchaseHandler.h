#pragma once
#include "engine/object/Static.h"
#include "services/store_analytics/Inventory.h"
#include "utility/runtime/EventQueue.h"

/// What was bought, and that the store is ready, until somebody takes it.
struct PurchaseHandler {
  static PurchaseHandler& Instance() { return engine::Static<PurchaseHandler>(); }

  EventQueue<std::shared_ptr<Corvane::Inventory::Product>> PurchasesQueue;
  EventQueue<engine::Ref<engine::Object>> InitializedQueue;
};
