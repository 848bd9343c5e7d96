#pragma once
#include <memory>
#include <vector>

#include "app/assets/AssetSelector.h"
#include "app/view/SheetTriggerBox.h"
#include "model/values/SecuredDouble.h"
#include "ui/framework/IDataProvider.h"

class Machine;
class MachineData;
namespace Corvane {
class MachineSheetData;
namespace Idle {
class World;
}
}  // namespace Corvane
namespace engine {
class Renderer;
}

/// The floor below a machine, or where one can stand. A tap on it opens the machine's sheet. What stands on
/// it is bound to ShouldShowBubble, and offers the machine for its Price once that can be paid.
class MachineGround : public SheetTriggerBox, public Corvane::IDataProvider {
  DESCRIBED(MachineGround, SheetTriggerBox, Corvane::IDataProvider)

 public:
  AssetSelector machineGroundSelector;                 // a material
  std::vector<engine::Ref<engine::Renderer>> targets;  // that get it
  std::vector<std::string> bindingFilters{"default"};

  bool ShouldShowBubble() const;
  SecuredDouble Price() const;  // of the machine that it offers
  /// Null for a machine that shows something else.
  Corvane::MachineSheetData* SheetData() const;
  void UpdateGroundMaterial();

  Corvane::ISheetDataProvider* Provider() const override;
  const engine::Type* GetDataType() const override { return &engine::TypeOf<MachineGround>(); }
  engine::Value GetData() const override { return this; }
  const std::vector<std::string>& BindingFilters() const override { return bindingFilters; }

  void OnEnable() override;
  void OnDisable() override;

 private:
  ::Machine* Machine() const;
  void OnWorldChanged(Corvane::Idle::World& world, std::int32_t what);
  void OnUnlockChanged() { TriggerChanged(1); }

  mutable engine::Ref<::Machine> machine_;
  mutable std::shared_ptr<Corvane::MachineSheetData> sheetData_;
  // To which it listens.
  engine::Ref<Corvane::Idle::World> world_;
  engine::Ref<MachineData> data_;
};
