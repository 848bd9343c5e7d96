#pragma once
#include "app/life/WorldSub.h"
#include "ui/framework/IDataProvider.h"

/// Tells whoever shows it which level of prestige its world has reached.
class FactoryVariant : public WorldSub, public Corvane::IDataProvider {
  DESCRIBED(FactoryVariant, engine::Component, Corvane::IDataProvider)

 public:
  std::int32_t Variant() const;

  const engine::Type* GetDataType() const override { return &TypeObject(); }
  engine::Value GetData() const override { return this; }
  void OnWorldInitCompleted() override { TriggerChangeAll(); }
};
