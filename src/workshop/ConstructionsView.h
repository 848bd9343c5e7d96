#pragma once
#include <memory>
#include <vector>

#include "engine/scene/Component.h"
#include "ui/framework/IDataProvider.h"
#include "workshop/Construction.h"

/// Tells of several constructions whether somebody works on them.
class ConstructionsView : public engine::Component, public Corvane::IDataProvider {
  DESCRIBED(ConstructionsView, engine::Component, Corvane::IDataProvider)

 public:
  using List = std::vector<std::shared_ptr<Construction>>;

  const List& Constructions() const { return constructions_; }
  virtual void SetConstructions(const List& constructions);
  bool IsBuilding() const;
  /// One of them cannot go on: what its next part takes is not there.
  bool IsIdleAndLackResources() const;

  const engine::Type* GetDataType() const override { return engine::See(*this).type; }
  engine::Value GetData() const override { return this; }
  void OnDestroy() override { SetConstructions({}); }

 protected:
  virtual void Construction_OnStarted(Construction& /*construction*/) { TriggerChanged(1); }
  virtual void Construction_OnCompleted(Construction& /*construction*/) { TriggerChanged(1); }
  virtual void Construction_OnPartStateChanged(Construction& /*construction*/, ConstructionPart& /*part*/) {
    TriggerChanged(1);
  }

 private:
  void Listen(bool listen);
  void OnStockChanged(ResourceType /*resource*/, double /*amount*/) { TriggerChanged(1); }

  List constructions_;
};
