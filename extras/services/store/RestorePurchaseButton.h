#pragma once
#include "engine/scene/Component.h"
#include "ui/framework/IDataProvider.h"
#include "utility/runtime/EventType.h"

namespace Corvane {

/// For shops that bring back what was bought on another device.
class RestorePurchaseButton : public engine::Component, public IDataProvider {
  DESCRIBED(RestorePurchaseButton, engine::Component, IDataProvider)

 public:
  bool Available() const;
  void Restore();

  const engine::Type* GetDataType() const override { return &TypeObject(); }
  engine::Value GetData() const override { return this; }
  void OnEnable() override;
  void OnDisable() override;

 private:
  void OnPurchaseSuccess(EventType type, const engine::Value& data);
};

}  // namespace Corvane
