#pragma once
#include "engine/scene/Component.h"
#include "ui/framework/IDataProvider.h"

class MachineData;

/// Shows one machine to the views that are bound to it.
class MachineDataProvider : public engine::Component, public Corvane::IDataProvider {
  DESCRIBED(MachineDataProvider, engine::Component, Corvane::IDataProvider)

 public:
  engine::Ref<MachineData> machineData;
  std::vector<std::string> bindingFilters{"Default"};

  MachineData* Data() const { return machineData.Get(); }
  const engine::Type* GetDataType() const override { return &engine::TypeOf<MachineDataProvider>(); }
  engine::Value GetData() const override;
  const std::vector<std::string>& BindingFilters() const override { return bindingFilters; }

  void OnStart() override;
  void OnDestroy() override;

 private:
  void Refresh() { TriggerChanged(1); }
  engine::Ref<engine::Object> world_;
};
