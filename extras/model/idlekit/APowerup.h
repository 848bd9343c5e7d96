#pragma once
#include "engine/content/Asset.h"
#include "engine/object/Event.h"
#include "model/idlekit/Managed.h"

namespace ElbrinExtra::Idle {

/// A boost that is on or off and has some seconds left. Its owner counts them down with UseDuration.
class APowerup : public engine::Asset {
  DESCRIBED(APowerup, engine::Asset)

 public:
  struct PersistentData : ISaveableData {
    DESCRIBED(PersistentData, ISaveableData)
    bool active = false;
    float duration = 0;
  };

  std::string guid;  // under which it is saved
  float defaultDuration = 300;

  engine::Event<> OnDurationChanged, OnActiveChanged;
  static engine::Event<APowerup*>& OnAnyDurationChanged();
  static engine::Event<APowerup*>& OnAnyActiveChanged();

  float Duration() const { return duration_; }
  bool IsActive() const { return isActive_; }
  void Activate() { SetIsActive(true); }
  void Deactivate() { SetIsActive(false); }
  void AddDuration(float seconds);
  void UseDuration(float seconds);

 protected:
  void SetDuration(float seconds);  // at least 0
  void SetIsActive(bool active);
  virtual void OnMyDurationChanged() {}
  virtual void OnMyActiveChanged() {}
  virtual void WriteSaveData(PersistentData& record) const;
  void ReadSaveData(const PersistentData& record);

 private:
  float duration_ = 0;
  bool isActive_ = false;
};

template <class TManager> using APowerupOf = Managed<APowerup, TManager>;

}  // namespace ElbrinExtra::Idle
