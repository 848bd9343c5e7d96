#pragma once
#include "model/idlekit/SavableUtils.h"

namespace ElbrinExtra::Idle {

/// An asset that a manager wakes, loads, begins and ends. Base says what its record, Base::PersistentData,
/// holds.
template <class Base, class TManager> class Managed : public Base, public ISaveable {
 public:
  using PersistentData = typename Base::PersistentData;

  TManager* Manager() const { return manager_.Get(); }
  virtual void WakeUp(TManager* caller) { manager_ = caller; }
  virtual void Begin() {}
  virtual void End() {}

  std::string SaveKey() const override { return this->guid; }
  std::vector<ISaveable*> AllSavables() override { return {this}; }
  std::shared_ptr<ISaveableData> GetSaveData() const override {
    const auto record = CreateNewData();
    this->WriteSaveData(*record);
    return record;
  }
  void LoadFromSaveData(const std::shared_ptr<ISaveableData>& record) override {
    if (const auto* own = SavableUtils::Expect<PersistentData>(*this, record)) this->ReadSaveData(*own);
  }

 protected:
  virtual std::shared_ptr<PersistentData> CreateNewData() const { return engine::Make<PersistentData>(); }

 private:
  engine::Ref<TManager> manager_;
};

}  // namespace ElbrinExtra::Idle
