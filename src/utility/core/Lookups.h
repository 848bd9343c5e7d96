#pragma once
#include <algorithm>
#include <functional>
#include <ranges>
#include <stdexcept>
#include <type_traits>
#include <utility>

#include "utility/core/MathUtils.h"

// Look-ups that know what to do with an index outside the list, or with a key that is not there.

namespace ElbrinExtra {

namespace detail {

template <class R>
concept List = std::ranges::random_access_range<R> && std::ranges::sized_range<R>;

/// The item at `place(count)`. An empty list throws, an empty sequence gives a default value. A temporary
/// list gives the item itself, any other one a reference to it.
template <std::ranges::forward_range R, class F> decltype(auto) ItemAt(R&& l, F&& place) {
  using Item = std::ranges::range_value_t<R>;
  const auto count = static_cast<int>(std::ranges::distance(l));
  const int index = place(count);
  const bool inside = index >= 0 && index < count;
  if constexpr (List<R>) {
    using Found = std::conditional_t<std::ranges::borrowed_range<R>, std::ranges::range_reference_t<R>, Item>;
    if (!inside) throw std::out_of_range("Index outside the list");
    return static_cast<Found>(std::ranges::begin(l)[index]);
  } else {
    return inside ? Item(*std::ranges::next(std::ranges::begin(l), index)) : Item();
  }
}

template <class D> using ValueOf = typename std::ranges::range_value_t<D>::second_type;

template <class D, class K> const ValueOf<D>* FindValue(const D& dict, const K& key) {
  if constexpr (requires { dict.Find(key); }) {
    return dict.Find(key);
  } else {
    const auto found = dict.find(key);
    return found == dict.end() ? nullptr : &found->second;
  }
}

}  // namespace detail

inline namespace ArrayExtensions {

/// An index outside gives the first or the last item.
template <std::ranges::forward_range R> decltype(auto) GetClamped(R&& l, int i) {
  return detail::ItemAt(std::forward<R>(l), [i](int count) { return i < 0 ? 0 : std::min(i, count - 1); });
}

/// The index starts again behind the last item: -1 is the last one.
template <std::ranges::forward_range R> decltype(auto) GetRepeat(R&& l, int i) {
  return detail::ItemAt(std::forward<R>(l), [i](int count) { return MathUtils::Repeat(i, count); });
}

/// The index turns back at either end: 0, 1, 2, 1, 0, 1 ...
template <std::ranges::forward_range R> decltype(auto) GetPingPong(R&& l, int i) {
  return detail::ItemAt(std::forward<R>(l), [i](int count) {
    return static_cast<int>(MathUtils::PingPong(static_cast<float>(i), count - 1));
  });
}

template <detail::List R>
std::ranges::range_value_t<R> TryGet(R&& l, int i, const std::ranges::range_value_t<R>& defaultVal = {}) {
  const bool inside = i >= 0 && static_cast<std::size_t>(i) < std::ranges::size(l);
  return inside ? std::ranges::begin(l)[i] : defaultVal;
}

template <class D, class K>
detail::ValueOf<D> GetOrDefault(const D& dict, const K& key, const detail::ValueOf<D>& defaultOverride = {}) {
  const auto* value = detail::FindValue(dict, key);
  return value ? *value : defaultOverride;
}

/// Makes the missing value, but does not keep it.
template <class D, class K>
detail::ValueOf<D> GetOrDefaultFunc(const D& dict, const K& key,
                                    const std::function<detail::ValueOf<D>()>& defaultFunc = {}) {
  if (const auto* value = detail::FindValue(dict, key)) return *value;
  return defaultFunc ? defaultFunc() : detail::ValueOf<D>();
}

}  // namespace ArrayExtensions

}  // namespace ElbrinExtra
