#pragma once
#include <algorithm>
#include <functional>
#include <optional>
#include <ranges>
#include <vector>

#include "utility/core/Lookups.h"

/// What lists and dictionaries lack.
namespace Corvane::CollectionExtensions {

using ElbrinExtra::TryGet;  // by index

/// The element; outside, and so for an empty list, nothing.
template <class T> std::optional<T> TryGetSafe(const std::vector<T>& list, int index) {
  if (index < 0 || static_cast<std::size_t>(index) >= list.size()) return {};
  return list[static_cast<std::size_t>(index)];
}

/// The first item for which the predicate holds.
template <std::ranges::input_range R, std::predicate<const std::ranges::range_value_t<R>&> F>
std::optional<std::ranges::range_value_t<R>> TryGet(R&& sequence, F&& predicate) {
  const auto found = std::ranges::find_if(sequence, predicate);
  if (found == std::ranges::end(sequence)) return {};
  return *found;
}

/// Takes over all entries; an existing key gets the new value.
template <class D> D& Add(D& root, const D& additions) {
  for (const auto& [key, value] : additions) root[key] = value;
  return root;
}
/// For chains: `Append(Append(parameters, "level", 3), "gold", 20)`
template <class D, class K, class V> D& Append(D& root, const K& key, V&& value) {
  root[key] = std::forward<V>(value);
  return root;
}

/// The action takes an item, or an item and its index.
template <std::ranges::input_range R, class F> void ForEach(R&& sequence, F&& action) {
  [[maybe_unused]] int index = 0;
  for (auto&& item : sequence) {
    if constexpr (std::invocable<F&, decltype(item), int>) {
      action(item, index++);
    } else {
      action(item);
    }
  }
}

/// The same items in the same order.
template <std::ranges::input_range A, std::ranges::input_range B> bool OrderEquals(A&& a, B&& b) {
  return std::ranges::equal(a, b);
}

template <class T> std::vector<T> AsEnumerable(T item, std::type_identity_t<std::vector<T>> others = {}) {
  others.insert(others.begin(), std::move(item));
  return others;
}

}  // namespace Corvane::CollectionExtensions
