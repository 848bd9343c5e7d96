#pragma once
#include "app/life/LifeCycle.h"
#include "engine/object/Object.h"
#include "engine/reflect/Type.h"

/// What is done in a group of tree slots: nothing, felling, or planting.
enum class TreeSlotGroupStage : std::int32_t { Wait = 1, Chop = 2, Plant = 4 };
DESCRIBED_ENUM(TreeSlotGroupStage, Wait, Chop, Plant)

class TreeSlotGroupData : public engine::Object, public Corvane::Idle::IAppLifeCycle {
 public:
  TreeSlotGroupStage Stage = TreeSlotGroupStage::Wait;

  std::string Key() const override { return "TreeSlotGroupData"; }
  void Wakeup(Corvane::Idle::World* /*world*/) override { Stage = TreeSlotGroupStage::Wait; }
  void Begin() override {}
  void Shutdown() override {}
  void Prestige() override {}
  void BeforeRedata() override {}
  void RedataReset() override { Stage = TreeSlotGroupStage::Wait; }
  void AfterRedata() override {}
  void SavePersistentData(Corvane::PersistentData& data) override;
  void LoadPersistentData(Corvane::PersistentData& data) override;
};
