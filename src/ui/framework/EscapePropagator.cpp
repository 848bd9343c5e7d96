#include "ui/framework/EscapePropagator.h"

#include "engine/input/Input.h"
#include "engine/reflect/Describe.h"
#include "ui/framework/IEscapeResponder.h"

DESCRIBE(EscapePropagator) { type.Field<&EscapePropagator::responders>("responders"); }

void EscapePropagator::OnStart() {
  for (const auto& one : responders) {
    if (auto* responder = dynamic_cast<IEscapeResponder*>(one.Get())) responders_.emplace_back(responder);
  }
}

void EscapePropagator::OnFrame() {
  if (!engine::Input::Current().WentDown(engine::Key::Escape)) return;
  for (const auto& responder : responders_) {
    if (responder && responder->HandleEscape()) return;
  }
}
