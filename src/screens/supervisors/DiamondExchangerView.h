#pragma once
#include <string>

#include "engine/canvas/RectTransform.h"
#include "model/values/SecuredDouble.h"
#include "ui/framework/IDataProvider.h"

class Supervisor;
namespace Corvane::Idle {
class World;
}

/// Offers what is missing for the next level of a supervisor for diamonds. Whoever shows it hands over the
/// level: it only takes the diamonds.
class DiamondExchangerView : public engine::Component, public Corvane::IDataProvider {
  DESCRIBED(DiamondExchangerView, engine::Component, Corvane::IDataProvider)

 public:
  engine::Ref<engine::RectTransform> exchangeButton;
  engine::Event<bool> OnDone;  // whether it was bought

  SecuredDouble Value1, Value2;  // cards that are missing, and units of his currency
  bool IsRare = false;
  ::Supervisor* Supervisor() const { return supervisor_.Get(); }
  bool IsValue1Zero() const { return Value1 <= 0; }
  bool IsValue2Zero() const { return Value2 <= 0; }
  SecuredDouble Price() const;
  bool IsExchangable() const;

  void Show(::Supervisor* sup, SecuredDouble value1, SecuredDouble value2, bool isRare);
  void Exchange();
  void OnCloseButtonClicked();

  const engine::Type* GetDataType() const override { return engine::See(*this).type; }
  engine::Value GetData() const override { return this; }

  void OnEnable() override;
  void OnStart() override;
  void OnDisable() override;

 private:
  void Hide();
  void OnWorldChanged(Corvane::Idle::World& /*world*/, std::int32_t /*what*/) { TriggerChanged("default"); }

  engine::Ref<::Supervisor> supervisor_;
  engine::Ref<Corvane::Idle::World> world_;
};
