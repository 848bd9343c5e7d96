#pragma once
#include "engine/reflect/Type.h"
#include "engine/scene/Component.h"

enum class FXType : std::int32_t { None = 0, Cash = 10 };
DESCRIBED_ENUM(FXType, None, Cash)

/// Where an effect is shown.
class FXLocator final : public engine::Component {
  DESCRIBED(FXLocator, engine::Component)

 public:
  FXType fxType{};
};
