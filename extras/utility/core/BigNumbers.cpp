#include "utility/core/BigNumbers.h"

#include <string>

namespace ElbrinExtra::MathExtensions {
namespace {

engine::BigInteger PowerOfTen(int exponent) {
  return boost::multiprecision::pow(engine::BigInteger(10), static_cast<unsigned>(exponent));
}

}  // namespace

engine::BigInteger Multiply(const engine::BigInteger& val, const engine::Decimal& d) {
  if (d.count == 0) return 0;
  engine::BigInteger product = val * engine::BigInteger(std::string(d.digits, d.digits + d.count));
  if (d.negative) product = -product;
  const int decimals = d.count - d.point;
  return decimals > 0 ? engine::BigInteger(product / PowerOfTen(decimals))
                      : engine::BigInteger(product * PowerOfTen(-decimals));
}

engine::BigInteger LerpTo(const engine::BigInteger& val, const engine::BigInteger& v2,
                          const engine::Decimal& d) {
  return val + Multiply(v2 - val, d);
}

}  // namespace ElbrinExtra::MathExtensions
