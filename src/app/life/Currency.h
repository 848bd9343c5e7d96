#pragma once
#include <cstdint>

#include "engine/reflect/Type.h"

namespace Corvane::Idle {

enum class Currency : std::int32_t { Gold = 1, Diamond = 2, BizPoint = 16, Reputation = 32 };
DESCRIBED_FLAGS(Currency, Gold, Diamond, BizPoint, Reputation)

}  // namespace Corvane::Idle
