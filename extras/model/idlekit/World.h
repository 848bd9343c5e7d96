#pragma once
#include "model/idlekit/AnnouncedCurrency.h"
#include "model/idlekit/ParameterPickers.h"
#include "model/idlekit/SavableUtils.h"

namespace ElbrinExtra::Idle {

class Universe;

/// A world of the kit's sample universe, with cash of its own. The game plays in Corvane::Idle::World.
class World : public engine::Asset, public ISaveable {
  DESCRIBED(World, engine::Asset)

 public:
  struct PersistentData : ISaveableData {
    DESCRIBED(PersistentData, ISaveableData)
    double cash = 0;
    std::int64_t lastActiveTime = 0;  // in ticks
  };

  std::string guid;                     // under which it is saved
  std::string saveName = "worldX.dat";  // each world needs a file of its own
  WorldParameterPicker parameterPicker;
  engine::Event<> OnActivated, OnDeactivated;

  Idle::Universe* Universe() const { return universe_.Get(); }
  /// Null before it wakes, and without a blueprint.
  const std::shared_ptr<ParameterPack>& Parameters() const { return parameters_; }
  engine::Ref<CurrencyValue> Cash() const { return cash_; }  // null before it wakes

  void WakeUp(Idle::Universe* universe);
  void Load();
  void Begin() {}
  void End() {}
  void Save();
  void Activate() { OnActivated(); }
  void Deactivate();

  std::string SaveKey() const override { return guid; }
  std::vector<ISaveable*> AllSavables() override { return {this}; }
  std::shared_ptr<ISaveableData> GetSaveData() const override;
  void LoadFromSaveData(const std::shared_ptr<ISaveableData>& record) override;

 private:
  engine::Ref<Idle::Universe> universe_;
  std::shared_ptr<ParameterPack> parameters_;
  std::shared_ptr<CurrencyValue> cash_;
};

}  // namespace ElbrinExtra::Idle
