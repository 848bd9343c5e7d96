#pragma once
#include <memory>
#include <string>
#include <vector>

#include "engine/content/Asset.h"
#include "engine/object/Follow.h"
#include "ui/framework/ValueCondition.h"

namespace Corvane {

namespace Idle {
class Upgradable;
}

/// Milestones of the player that are worth a report.
class AnalyticsCustomTrigger : public engine::Asset {
  DESCRIBED(AnalyticsCustomTrigger, engine::Asset)

 public:
  class Trigger : public engine::Object {
    DESCRIBED(Trigger, engine::Object)

   public:
    std::string category = "Progress";  // only of this one is a progress of the player
    std::string name;
    std::shared_ptr<ValueCondition> condition;
    /// At each change of its value, whether it is met or not.
    engine::Event<Trigger&> Changed;

    const std::string& Name() const { return name; }
    const std::string& Category() const { return category; }
    bool Meets() const { return condition && condition->Meets(); }
    void Setup();
    void TearDown();
    /// `Listen<&Diary::OnMilestone>(this, true)`
    template <auto Method, class R> void Listen(R* receiver, bool listen) {
      engine::Follow<Method>(Changed, receiver, listen);
    }

   private:
    void OnConditionChanged(ValueCondition& /*condition*/) { Changed(*this); }
  };

  /// Hears of the levels of an upgradable, or that a machine was bought.
  class EventAdapter : public engine::Object {
    DESCRIBED(EventAdapter, engine::Object)

   public:
    engine::Ref<engine::Asset> target;
    std::string name;
    engine::Event<EventAdapter&> Triggered;

    void Setup() { Listen(true); }
    void TearDown() { Listen(false); }

   private:
    void Listen(bool listen);
    void OnUpgraded(Idle::Upgradable& /*upgradable*/) { Triggered(*this); }
    void OnUnlockChanged();
  };

  std::vector<std::shared_ptr<Trigger>> triggers, lteTriggers;  // of the player, and of timed events

  void Setup();
  void TearDown();

  /// The last one that was met, "nan" before.
  static std::string RecentProgress();
  static void SetRecentProgress(const std::string& name);

 private:
  void OnTriggerChanged(Trigger& trigger);
  void OnLteTriggerChanged(Trigger& trigger);
};

}  // namespace Corvane
