#pragma once
#include "engine/object/Follow.h"
#include "engine/reflect/WiredEvent.h"
#include "screens/developer/MasterTool.h"
#include "ui/framework/CompoundConditions.h"
#include "ui/framework/popups/Popup.h"

/// Asks a player who seems content to rate the game.
class ReviewPopup : public Corvane::Popup {
  DESCRIBED(ReviewPopup, Corvane::Popup)

 public:
  void Rate();
};

/// Finds the moment for a ReviewPopup: one of its conditions is met, and the prerequisites hold. Nobody arms
/// it as long as there is no store in which the game could be rated; developers can ask for the popup.
class ReviewTrigger : public engine::Component, public MasterTool::IToolable {
  DESCRIBED(ReviewTrigger, engine::Component, MasterTool::IToolable)

 public:
  class ReviewCondition : public engine::Object {
    DESCRIBED(ReviewCondition, engine::Object)

   public:
    std::string key;  // of the save
    std::shared_ptr<ValueCondition> condition = engine::Make<ValueCondition>();
    engine::Event<ReviewCondition&> Changed;

    bool Meets() const { return condition->Meets(); }
    void Setup();
    void TearDown();
    /// `Listen<&Diary::OnReason>(this, true)`
    template <auto Method, class R> void Listen(R* receiver, bool listen) {
      engine::Follow<Method>(Changed, receiver, listen);
    }

   private:
    void OnChanged(ValueCondition& /*changed*/) { Changed(*this); }
  };

  std::shared_ptr<CompoundConditions> prerequisites = engine::Make<CompoundConditions>();
  std::vector<std::shared_ptr<ReviewCondition>> conditions;
  engine::WiredEvent<> trigger;

  /// The one that is met and waits for the prerequisites.
  const std::shared_ptr<ReviewCondition>& Current() const { return current_; }
  /// Whether that condition was ever the reason.
  static bool Triggered(const std::string& key);
  void Arm();

  std::int32_t Order() const override { return 10; }
  std::string Label() const override { return "Review Trigger"; }
  void TriggerNow() { trigger(); }
  void Log() const;

  void OnDisable() override;

 private:
  void OnConditionChanged(ReviewCondition& condition);
  void OnPopupConditionChanged(ICondition& prerequisites);
  void Trigger(ReviewCondition& condition);

  std::shared_ptr<ReviewCondition> current_;
};
