#pragma once
#include <string>

#include "engine/content/IChecked.h"
#include "engine/reflect/Value.h"
#include "engine/reflect/WiredEvent.h"
#include "engine/scene/Component.h"
#include "utility/runtime/EventType.h"

/// Passes one event of the global bus on to the calls that are wired to it, while it is enabled.
class EventListener : public engine::Component, public engine::IChecked {
  DESCRIBED(EventListener, engine::Component)

 public:
  std::string eventName;  // of a Corvane::EventType; others are never heard
  std::int32_t priority = 0;
  using Listener = engine::WiredEvent<Corvane::EventType, engine::Value>;
  Listener handler;

  void OnEvent(Corvane::EventType key, const engine::Value& data) { handler(key, data); }
  void OnEnable() override;
  void OnDisable() override;
  void Check(const engine::ContentCheck& check) const override;

 private:
  Corvane::EventType eventType_ = Corvane::EventType::None;
};
