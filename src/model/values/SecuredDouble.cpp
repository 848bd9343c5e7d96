#include "model/values/SecuredDouble.h"

#include <charconv>
#include <limits>
#include <vector>

#include "engine/text/Format.h"

namespace {

using Unit = SecuredDouble::Unit;

const Unit kNone{0, ""};
const Unit kInfinity{0, "(VeryBIG)"};

double TenTo(std::int32_t exponent) {
  static const std::vector<double> powers = [] {
    std::vector<double> all;
    for (int i = 0; i <= std::numeric_limits<double>::max_exponent10; ++i) all.push_back(std::pow(10.0, i));
    return all;
  }();
  const auto place = static_cast<std::size_t>(exponent);
  return place < powers.size() ? powers[place] : std::pow(10.0, exponent);
}

/// Floor of the decimal logarithm: 3 for 1000 to 9999. The smallest number for 0, the largest for infinity.
std::int64_t Magnitude(double value) { return engine::ToLong(std::floor(std::log10(std::abs(value)))); }

const Unit& ByThousands(const std::vector<Unit>& units, std::int64_t magnitude) {
  const std::int64_t step = magnitude / 3;
  if (step < 0) return kNone;
  return step < static_cast<std::int64_t>(units.size()) ? units[static_cast<std::size_t>(step)] : kInfinity;
}

std::vector<Unit> ThousandsNamed(std::initializer_list<const char*> names) {
  std::vector<Unit> units;
  for (const char* name : names) units.push_back({static_cast<std::int32_t>(3 * units.size()), name});
  return units;
}

// k m b t, then aa ab ... az bb bc ... bz cc ...: a pair never has its letters in falling order.
const Unit& FindLetters(double value) {
  static const std::vector<Unit> units = [] {
    std::vector<Unit> all = ThousandsNamed({"", "k", "m", "b", "t"});
    for (char first = 'a'; first <= 'e'; ++first) {
      for (char second = first; second <= 'z' && all.size() < 120; ++second) {
        all.push_back({static_cast<std::int32_t>(3 * all.size()), {first, second}});
      }
    }
    return all;
  }();
  return ByThousands(units, Magnitude(value));
}

const Unit& FindPowers(double value) {
  constexpr std::int64_t first = 15, end = 309;
  static const std::vector<Unit> thousands = ThousandsNamed({"", "K", "M", "B", "T"});
  static const std::vector<Unit> powers = [] {
    std::vector<Unit> all;
    for (int exponent = first; exponent < end; ++exponent) {
      all.push_back({exponent, "e" + std::to_string(exponent)});
    }
    return all;
  }();
  const std::int64_t magnitude = Magnitude(value);
  if (magnitude < first) return ByThousands(thousands, magnitude);
  return magnitude < end ? powers[static_cast<std::size_t>(magnitude - first)] : kInfinity;
}

const Unit& FindShortNames(double value) {
  static const std::vector<Unit> units =
      ThousandsNamed({"",  "k",  "m",  "b",  "t",  "q",  "Q",  "s",  "S",  "o",  "n", "d",
                      "u", "Du", "Tr", "Qu", "Qi", "Sx", "Sp", "Oc", "No", "Vi", "Ce"});
  return ByThousands(units, Magnitude(value));
}

const Unit& (*findUnit)(double) = &FindLetters;

/// What the format "0.#" gives, for numbers of everyday size.
bool WriteTenths(double value, std::string& out) {
  const double size = std::abs(value);
  if (!(size < 1e8)) return false;
  auto tenths = static_cast<std::int32_t>(size * 10);
  if (size >= (tenths + 0.5) / 10) ++tenths;  // as written: 0.35 is a half, though stored a little below
  char text[16];
  char* end = text;
  if (value < 0 && tenths > 0) *end++ = '-';
  end = std::to_chars(end, text + sizeof text, tenths / 10).ptr;
  if (tenths % 10 > 0) {
    *end++ = '.';
    *end++ = static_cast<char>('0' + tenths % 10);
  }
  out.assign(text, end);
  return true;
}

}  // namespace

const SecuredDouble::Unit& SecuredDouble::FindUnit(double value) { return findUnit(value); }

void SecuredDouble::SetUnit(std::int32_t units) {
  findUnit = units == 0 ? &FindLetters : units == 1 ? &FindPowers : &FindShortNames;
}

std::string SecuredDouble::ToString(const Unit& unit, std::string_view format) const {
  if (!std::isfinite(Value())) return "Infinity or NaN";
  const double scaled = unit.exponent == 0 ? Value() : Value() / TenTo(unit.exponent);
  std::string text;
  if (format != "0.#" || !WriteTenths(scaled, text)) text = engine::ToText(scaled, format);
  return text += unit.name;
}
