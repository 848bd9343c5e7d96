#pragma once
#include <vector>

#include "engine/reflect/Type.h"
#include "engine/scene/Component.h"

class IEscapeResponder;

/// Hands the key that leads back to one after another, until somebody answers it.
class EscapePropagator : public engine::Component {
  DESCRIBED(EscapePropagator, engine::Component)

 public:
  std::vector<engine::Ref<engine::Component>> responders;

  /// Those that can answer.
  const std::vector<engine::Ref<IEscapeResponder>>& Responders() const { return responders_; }

  void OnStart() override;
  void OnFrame() override;

 private:
  std::vector<engine::Ref<IEscapeResponder>> responders_;
};
