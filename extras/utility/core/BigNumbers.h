#pragma once
#include "engine/base/BigInteger.h"
#include "engine/text/Decimal.h"

namespace ElbrinExtra::MathExtensions {

/// Cut toward zero.
engine::BigInteger Multiply(const engine::BigInteger& val, const engine::Decimal& d);
engine::BigInteger LerpTo(const engine::BigInteger& val, const engine::BigInteger& v2,
                          const engine::Decimal& d);

}  // namespace ElbrinExtra::MathExtensions
