#pragma once
#include <concepts>
#include <cstddef>
#include <functional>
#include <type_traits>

template <class T> struct PlainNumber { using Type = T; };
template <class T>
requires requires { typename T::Number; }
struct PlainNumber<T> {
  using Type = typename T::Number;
};

/// Plain and secured numbers that become an N without loss of range: no floating one fits a whole one.
template <class T, class N, class P = typename PlainNumber<T>::Type>
concept FitsInto = std::is_arithmetic_v<P> &&
    ((std::integral<P> && std::floating_point<N>) ||
     (std::integral<P> == std::integral<N> && sizeof(P) <= sizeof(N)));

template <class T, class N, class Self>
concept FitsIntoOther = FitsInto<T, N> && !std::same_as<T, Self>;

/// What SecuredDouble, SecuredFloat, SecuredInt and SecuredLong share. Each is one number, made from a plain
/// one and turned into it in passing, and results stay secured: the sum of two still prints as they do.
/// Whole numbers wrap around, and dividing them by 0 gives 0.
template <class Self, class N> class SecuredNumber {
 public:
  using Number = N;

  constexpr N Value() const { return value_; }
  constexpr operator N() const { return value_; }  // NOLINT: meant to be implicit

  static constexpr Self Max(Self a, Self b) { return a.value_ <= b.value_ ? b : a; }
  static constexpr Self Min(Self a, Self b) { return a.value_ <= b.value_ ? a : b; }
  /// The lower bound counts first when the two are reversed.
  static constexpr Self Clamp(Self value, Self min, Self max) {
    return value.value_ < min.value_ ? min : value.value_ <= max.value_ ? value : max;
  }

  /// Below 0, 0 or above 0. Not-a-number equals itself and stands before every number.
  constexpr int CompareTo(Self other) const {
    const N a = value_, b = other.value_;
    if (a == b) return 0;
    if (a < b || a > b) return a < b ? -1 : 1;
    return (b != b) - (a != a);
  }
  constexpr bool Equals(Self other) const { return CompareTo(other) == 0; }
  std::size_t GetHashCode() const { return value_ == value_ ? std::hash<N>()(value_) : 0; }

  template <FitsInto<N> T> friend constexpr Self operator+(Self a, T b) { return Sum(a, N(b)); }
  template <FitsInto<N> T> friend constexpr Self operator-(Self a, T b) { return Difference(a, N(b)); }
  template <FitsInto<N> T> friend constexpr Self operator*(Self a, T b) { return Product(a, N(b)); }
  template <FitsInto<N> T> friend constexpr Self operator/(Self a, T b) { return Quotient(a, N(b)); }
  template <FitsIntoOther<N, Self> T> friend constexpr Self operator+(T a, Self b) { return Sum(N(a), b); }
  template <FitsIntoOther<N, Self> T> friend constexpr Self operator-(T a, Self b) {
    return Difference(N(a), b);
  }
  template <FitsIntoOther<N, Self> T> friend constexpr Self operator*(T a, Self b) {
    return Product(N(a), b);
  }
  template <FitsIntoOther<N, Self> T> friend constexpr Self operator/(T a, Self b) {
    return Quotient(N(a), b);
  }
  template <FitsInto<N> T> constexpr Self& operator+=(T b) { return Set(Sum(value_, N(b))); }
  template <FitsInto<N> T> constexpr Self& operator-=(T b) { return Set(Difference(value_, N(b))); }
  template <FitsInto<N> T> constexpr Self& operator*=(T b) { return Set(Product(value_, N(b))); }
  template <FitsInto<N> T> constexpr Self& operator/=(T b) { return Set(Quotient(value_, N(b))); }

 protected:
  constexpr SecuredNumber() = default;
  constexpr explicit SecuredNumber(N value) : value_(value) {}
  constexpr Self& Set(N value) {
    value_ = value;
    return static_cast<Self&>(*this);
  }

 private:
  // The type in which arithmetic cannot overflow: unsigned for whole numbers.
  using Wrapping =
      typename std::conditional_t<std::integral<N>, std::make_unsigned<N>, std::type_identity<N>>::type;

  static constexpr N Sum(N a, N b) { return static_cast<N>(Wrapping(a) + Wrapping(b)); }
  static constexpr N Difference(N a, N b) { return static_cast<N>(Wrapping(a) - Wrapping(b)); }
  static constexpr N Product(N a, N b) { return static_cast<N>(Wrapping(a) * Wrapping(b)); }
  static constexpr N Quotient(N a, N b) {
    if constexpr (std::integral<N>) {
      if (b == 0) return 0;
      if (b == -1) return Difference(0, a);  // the smallest number has no positive twin
    }
    return a / b;
  }

  N value_ = 0;
};
