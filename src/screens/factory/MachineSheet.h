#pragma once
#include <functional>

#include "screens/factory/AMachineSheet.h"

namespace engine {
class RectTransform;
}

namespace Corvane {

/// The sheet of a machine in one of the lines, or of its empty place. Buttons lead to the other machines of
/// the line.
class MachineSheet : public AMachineSheet<MachineSheetData> {
  DESCRIBED(MachineSheet, AMachineSheet<MachineSheetData>)

 public:
  /// One of the first machines of the line, beside the one that is shown.
  struct MachineSheetChainData {
    const MachineSheetData* currentMachineSheetData = nullptr;
    std::size_t index = 0;

    /// Null when the line is shorter.
    ::MachineData* MachineData() const;
    bool IsCurrent() const;
    std::shared_ptr<ISheetData> SheetData() const;
    /// Unless the player may not go there yet.
    void ShowThisSheet(const std::function<void()>& onFailed) const;
  };

  std::vector<engine::Ref<engine::RectTransform>> buttons;  // one for each of them
  std::string toolTipText;  // a key: what is said of a machine that waits for a new factory

  ::MachineData* M1() const { return Chain(0).MachineData(); }
  ::MachineData* M2() const { return Chain(1).MachineData(); }
  ::MachineData* M3() const { return Chain(2).MachineData(); }
  bool M1_Active() const { return Chain(0).IsCurrent(); }
  bool M2_Active() const { return Chain(1).IsCurrent(); }
  bool M3_Active() const { return Chain(2).IsCurrent(); }
  /// Pale while the player may not go there.
  engine::Color M1_Color() const { return ColorOf(Chain(0)); }
  engine::Color M2_Color() const { return ColorOf(Chain(1)); }
  engine::Color M3_Color() const { return ColorOf(Chain(2)); }

  void OnMachineIconButtonClicked(std::int32_t index);
  void TearDown() override;

 private:
  MachineSheetChainData Chain(std::size_t index) const { return {Data(), index}; }
  static engine::Color ColorOf(const MachineSheetChainData& machine);
};

/// The same for a machine that prepares logs.
class PeelingSheet : public AMachineSheet<PeelingSheetData> {
  DESCRIBED(PeelingSheet, AMachineSheet<PeelingSheetData>)
};

}  // namespace Corvane
