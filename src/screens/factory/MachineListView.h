#pragma once
#include <vector>

#include "engine/scene/Component.h"
#include "ui/framework/IDataProvider.h"

class MachineData;
class MachineView;
namespace Corvane::Idle {
class World;
}
namespace ElbrinExtra::DataArchitecture {
class MonoVelmarObject;
}
namespace engine {
class RectTransform;
}

/// Lists the machines of the current world, the cheapest first: all that the player can have, and the next
/// one after them. The one to buy next comes into view.
class MachineListView : public engine::Component, public Corvane::IDataProvider {
  DESCRIBED(MachineListView, engine::Component, Corvane::IDataProvider)

 public:
  engine::Ref<engine::RectTransform> container;
  engine::Ref<engine::SceneObject> rowTemplate;  // with a MachineView
  std::int32_t minMachineViewNum = 6;            // unless there are fewer machines
  /// Gets the button that sells the first machine of the first line.
  engine::Ref<ElbrinExtra::DataArchitecture::MonoVelmarObject> canting1UpgradeButtonTarget;

  const std::vector<engine::Ref<MachineView>>& MachineViews() const { return machineViews_; }
  MachineData* GetMachineData(std::int32_t index) const;
  /// The first one that can be bought next, or null.
  MachineView* GetUnlockableMachineView() const;
  std::int32_t GetDisplayingMachineViewNum() const;

  const engine::Type* GetDataType() const override { return &engine::TypeOf<MachineListView>(); }
  engine::Value GetData() const override { return this; }
  /// "default"
  const std::vector<std::string>& BindingFilters() const override;

  void OnEnable() override;
  void OnDisable() override;

 private:
  void Setup();
  void TearDown();
  void SetupMachineView(MachineView& row, MachineData& machine);
  void RefreshUnlockConditionOnPopUp();
  void PointAtFirstCanter();
  void ScrollToActiveMachineView();
  void OnWorldSwitch();
  void OnMachineUnlocked();

  std::vector<engine::Ref<MachineData>> allMachineDatas_;
  std::vector<engine::Ref<MachineView>> machineViews_;
  engine::Ref<Corvane::Idle::World> lastWorld_;
};
