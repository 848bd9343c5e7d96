#include "utility/core/IncrementValue.h"

#include <cmath>
#include <stdexcept>

#include "engine/base/Numbers.h"
#include "engine/reflect/Describe.h"
#include "engine/text/Format.h"
#include "utility/core/BigNumbers.h"

namespace ElbrinExtra {

DESCRIBE(IncrementValue) {
  type.Field<&IncrementValue::type>("type");
  type.Field<&IncrementValue::start>("start");
  type.Field<&IncrementValue::delta>("delta");
  type.Field<&IncrementValue::clampType>("clampType");
  type.Field<&IncrementValue::range>("range");
}

namespace {

using engine::BigInteger;

BigInteger Cut(float x) {
  if (!std::isfinite(x)) throw std::overflow_error("No whole number: " + engine::ToText(x));
  return BigInteger(std::trunc(x));
}

/// `start` times `factor`, both as they are written: 0.1 is a tenth.
BigInteger Multiplied(float start, double factor) {
  if (!(std::abs(factor) < 0x1p96)) throw std::overflow_error("Factor too large: " + engine::ToText(factor));
  engine::Decimal exact(factor), rest(start - std::floor(start));
  exact.Keep(15);
  exact.KeepDecimals(28);
  rest.Keep(7);
  const BigInteger large = boost::multiprecision::pow(BigInteger(10), 28);
  return MathExtensions::Multiply(Cut(start), exact) +
         MathExtensions::Multiply(MathExtensions::Multiply(large, rest), exact) / large;
}

BigInteger Added(float start, float delta, std::int64_t steps) {
  BigInteger sum = Cut(start);
  float rest = start - std::floor(start);
  for (std::int64_t i = 0; i < steps; ++i) {
    rest += delta;
    if (rest < 1) continue;
    sum += Cut(rest);
    rest -= std::floor(rest);
  }
  return sum + Cut(rest);
}

}  // namespace

float IncrementValue::GetValue(std::int32_t incre) const {
  const auto steps = static_cast<float>(incre);
  float value = start;
  if (type == Type::Add) value = start + delta * steps;
  if (type == Type::Mult) value = start * std::pow(delta, steps);
  if (type == Type::Pow) value = std::pow(start, delta * steps);
  switch (clampType) {
    case ClampType::None:
      break;
    case ClampType::Min:
      return std::max(value, range.Min());
    case ClampType::Max:
      return std::min(value, range.Max());
    case ClampType::Both:
      return range.Clamp(value);
  }
  return value;
}

double IncrementValue::GetValueDouble(std::int32_t incre) const {
  const float way = delta * static_cast<float>(incre);
  double value = start;
  if (type == Type::Add) value += way;
  if (type == Type::Mult) value *= std::pow(static_cast<double>(delta), incre);
  if (type == Type::Pow) value = std::pow(value, static_cast<double>(way));
  const bool hasMin = clampType == ClampType::Min || clampType == ClampType::Both;
  const bool hasMax = clampType == ClampType::Max || clampType == ClampType::Both;
  if (hasMin) value = std::max<double>(value, range.Min());
  if (hasMax) value = std::min<double>(value, range.Max());
  return value;
}

BigInteger IncrementValue::GetValueBigInt(std::int64_t incre) const {
  BigInteger value = 0;
  if (type == Type::Add) value = Added(start, delta, incre);
  if (type == Type::Mult) value = Multiplied(start, std::pow(static_cast<double>(delta), incre));
  if (type == Type::Pow) {
    const std::int32_t power = engine::ToInt(delta * static_cast<float>(incre));
    if (power < 0) throw std::out_of_range("A whole number has no negative power");
    value = boost::multiprecision::pow(Cut(start), static_cast<unsigned>(power));
  }
  const bool hasMin = clampType == ClampType::Min || clampType == ClampType::Both;
  const bool hasMax = clampType == ClampType::Max || clampType == ClampType::Both;
  if (hasMax) value = std::min(value, Cut(range.Max()));
  if (hasMin) value = std::max(value, Cut(range.Min()));
  return value;
}

std::string IncrementValue::GetFormula() const {
  const std::string change = engine::ToText(type == Type::Add ? std::abs(delta) : delta);
  std::string sign, term;
  if (type == Type::Add) {
    sign = delta > 0 ? '+' : '-';
    term = change + "*x";
  } else if (type == Type::Mult) {
    sign = '*';
    term = change + "^x";
  } else if (type == Type::Pow) {
    sign = '^';
    term = "(" + change + "*x)";
  }
  std::string bounds;
  if (clampType != ClampType::None) {
    bounds = " , ";
    if (clampType == ClampType::Min || clampType == ClampType::Both)
      bounds += engine::ToText(range.Min()) + " <= ";
    bounds += "f(x)";
    if (clampType == ClampType::Max || clampType == ClampType::Both)
      bounds += " <= " + engine::ToText(range.Max());
  }
  return engine::Format("{0} = {1} {2} {3} {4}", "f(x)", start, sign, term, bounds);
}

}  // namespace ElbrinExtra
