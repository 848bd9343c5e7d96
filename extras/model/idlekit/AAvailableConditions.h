#pragma once
#include <algorithm>
#include <functional>
#include <memory>
#include <vector>

#include "model/values/EventedValue.h"

namespace ElbrinExtra::Idle {

/// A truth that tells only of real changes.
struct ChangeBool : DataArchitecture::EventedBool {
  ChangeBool() { checkEquals = true; }
};

/// One condition of several. The derived class says how it is checked, and calls OnConditionerChanged
/// whenever that may have another result.
class AConditionEntry : public engine::Object {
 public:
  ChangeBool IsMet;
  engine::Event<> onConditionerChanged;

  void Refresh() { IsMet.SetValue(Check()); }
  void ForceRefresh() { IsMet.ForceSet(Check()); }  // tells in every case

 protected:
  std::function<bool()> meetCheckFunc;
  void OnConditionerChanged() {
    Refresh();
    onConditionerChanged();
  }

 private:
  bool Check() const { return meetCheckFunc && meetCheckFunc(); }
};

/// Something is available while all its conditions are met. T is a condition.
template <class T> class AAvailableConditions : public engine::Object {
 public:
  engine::Event<> OnAnyConditionChanged;
  std::vector<std::shared_ptr<T>> Entries;
  ChangeBool IsAvailable;

  virtual void WakeUp() {
    CreateEntries();
    for (const auto& entry : Entries) {
      entry->onConditionerChanged.template Add<&AAvailableConditions::OnAConditionConditionerChanged>(this);
      entry->IsMet.OnValueChanged.template Add<&AAvailableConditions::OnAConditionMetChanged>(this);
    }
  }
  virtual void Begin() { RefreshAll(); }

  virtual bool IsCurrentlyAvailable() const {
    return std::all_of(Entries.begin(), Entries.end(),
                       [](const auto& entry) { return entry->IsMet.Value(); });
  }
  virtual void RefreshAll() {
    for (const auto& entry : Entries) entry->Refresh();
    Refresh();
  }
  virtual void Refresh() { IsAvailable.SetValue(IsCurrentlyAvailable()); }
  virtual void ForceRefreshAll() {  // tells in every case
    for (const auto& entry : Entries) entry->ForceRefresh();
    ForceRefresh();
  }
  virtual void ForceRefresh() { IsAvailable.ForceSet(IsCurrentlyAvailable()); }

 protected:
  virtual void CreateEntries() = 0;  // fills Entries
  virtual void OnAConditionConditionerChanged() { OnAnyConditionChanged(); }
  virtual void OnAConditionMetChanged() {
    OnAnyConditionChanged();
    Refresh();
  }
};

}  // namespace ElbrinExtra::Idle
