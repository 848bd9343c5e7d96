#pragma once
#include "engine/reflect/Describe.h"
#include "engine/scene/Component.h"

namespace ElbrinExtra {

/// Is told a value again and again, by whatever event is wired to its OnValue, and tells whether that meets a
/// condition.
class AValueTrigger : public engine::Component {
  DESCRIBED(AValueTrigger, engine::Component)

 public:
  /// In the order in which they are raised.
  template <class T> struct AConfigEvents {
    DESCRIBED_TEMPLATE(AConfigEvents) {
      type.template Field<&AConfigEvents::onValue>("onValue");
      type.template Field<&AConfigEvents::onCondition>("onCondition");
      type.template Field<&AConfigEvents::onMeet>("onMeet");
      type.template Field<&AConfigEvents::onFail>("onFail");
      type.template Field<&AConfigEvents::onConditionChange>("onConditionChange");
      type.template Field<&AConfigEvents::onNewlyMeet>("onNewlyMeet");
      type.template Field<&AConfigEvents::onNewlyFail>("onNewlyFail");
    }

    engine::WiredEvent<T> onValue;
    engine::WiredEvent<bool> onCondition;
    engine::WiredEvent<> onMeet, onFail;
    // Only when it is otherwise than with the value before.
    engine::WiredEvent<bool> onConditionChange;
    engine::WiredEvent<> onNewlyMeet, onNewlyFail;
  };

 protected:
  virtual void TryInit() {}
};

template <class T> class AValueTriggerOf : public AValueTrigger {
  DESCRIBED_TEMPLATE(AValueTriggerOf, AValueTrigger) {
    type.template Field<&AValueTriggerOf::events>("events");
    type.template Field<&AValueTriggerOf::initValue>("initValue");
    type.template Method<&AValueTriggerOf::OnValue>("OnValue");
  }

 public:
  using ConfigEvents = AValueTrigger::AConfigEvents<T>;
  ConfigEvents events;
  T initValue{};  // stands for the value before the first one

  ConfigEvents& Events() { return events; }
  bool Inited() const { return inited_; }
  const T& LastValue() const { return lastValue_; }

  virtual void OnValue(T value) {
    TryInit();
    const bool meet = CheckMeet(value);
    events.onValue(value);
    events.onCondition(meet);
    (meet ? events.onMeet : events.onFail)();
    if (CheckMeet(lastValue_) != meet) {  // asked anew: the condition may have changed
      events.onConditionChange(meet);
      (meet ? events.onNewlyMeet : events.onNewlyFail)();
    }
    lastValue_ = value;
  }

 protected:
  void TryInit() override {
    if (!std::exchange(inited_, true)) lastValue_ = initValue;
  }
  virtual bool CheckMeet(const T& value) const = 0;

 private:
  bool inited_ = false;
  T lastValue_{};
};

/// The condition is one certain value.
template <class T> class AValueTrigger_Single : public AValueTriggerOf<T> {
  DESCRIBED_TEMPLATE(AValueTrigger_Single, AValueTriggerOf<T>) {
    type.template Field<&AValueTrigger_Single::requiredValue>("requiredValue");
  }

 public:
  T requiredValue{};
  virtual const T& RequiredValue() const { return requiredValue; }

 protected:
  bool CheckMeet(const T& value) const override {
    const T& required = RequiredValue();
    return value == required || (value != value && required != required);  // not-a-number is itself
  }
};

}  // namespace ElbrinExtra
