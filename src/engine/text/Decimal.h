#pragma once
#include <cstdint>

namespace engine {

/// A number as its decimal digits: 0.ddd times ten to the power of `point`. No zeros stand at either end, and
/// zero itself has no digits.
struct Decimal {
  char digits[20];
  int count = 0, point = 0;
  bool negative = false;

  // The fewest digits that read back as the same number. It must be finite.
  explicit Decimal(double value);
  explicit Decimal(float value);
  Decimal(std::uint64_t magnitude, bool isNegative);
  /// The nearest one with up to `length` digits.
  static Decimal Nearest(float value, int length);

  /// Keeps the first `length` digits, rounded half away from zero.
  void Keep(int length);
  /// Keeps so many digits behind the decimal point.
  void KeepDecimals(int decimals) { Keep(point + decimals); }
  /// The digit that counts ones for place 0, tens for 1, tenths for -1.
  char At(int place) const {
    const int index = point - 1 - place;
    return index >= 0 && index < count ? digits[index] : '0';
  }
  int Decimals() const { return count > point ? count - point : 0; }

 private:
  void Read(const char* scientific, const char* end);
  void Trim();
};

}  // namespace engine
