#pragma once
#include "engine/scene/Component.h"
#include "ui/framework/IDataProvider.h"

namespace Corvane::Idle {
class IParameter;
}

/// Whether the player has the two helpers who stay: one raises the income, one works on while he is away.
class FactoryManagerAndMarketingExpert : public engine::Component, public Corvane::IDataProvider {
  DESCRIBED(FactoryManagerAndMarketingExpert, engine::Component, Corvane::IDataProvider)

 public:
  // They are of no use in the worlds of events.
  bool HasBoughtMarketingExpert() const;
  bool HasBoughtFactoryManager() const;

  const engine::Type* GetDataType() const override { return engine::See(*this).type; }
  engine::Value GetData() const override { return this; }

  void OnEnable() override;
  void OnDisable() override;

 private:
  void Listen(bool listen);
  void OnChanged(Corvane::Idle::IParameter& /*parameter*/) { TriggerChanged(1); }
};
