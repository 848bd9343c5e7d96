#pragma once
#include "engine/content/Asset.h"
#include "model/values/IValue.h"

namespace ElbrinExtra::DataArchitecture {

/// An asset that stands for something that happens: whoever knows it can raise it, or listen.
class ScriptableEvent : public engine::Asset, public IEvent {
  DESCRIBED(ScriptableEvent, engine::Asset)

 public:
  engine::Event<> OnEvent;
  engine::Event<>& OnMainEvent() override { return OnEvent; }
  void InvokeMainEvent() override { OnEvent(); }
};

}  // namespace ElbrinExtra::DataArchitecture
