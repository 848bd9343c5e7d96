#pragma once
#include <algorithm>
#include <functional>
#include <iterator>
#include <ranges>
#include <stdexcept>
#include <unordered_set>
#include <utility>
#include <vector>

#include "engine/base/Numbers.h"
#include "utility/core/Keys.h"
#include "utility/core/OrderedMap.h"

// Questions to sequences, and new sequences and maps made from them.

namespace ElbrinExtra {

inline namespace ArrayExtensions {

/// The share of the items for which `pred` holds, rounded to so many decimals unless `rounds` is negative.
/// Not-a-number for no items.
template <std::ranges::input_range R>
float RatioOf(R&& arr, const std::function<bool(const std::ranges::range_value_t<R>&)>& pred,
              int rounds = -1) {
  int count = 0, matches = 0;
  for (const auto& item : arr) {
    ++count;
    if (pred && pred(item)) ++matches;
  }
  const float ratio = static_cast<float>(matches) / static_cast<float>(count);
  return rounds < 0 ? ratio : static_cast<float>(engine::RoundToDecimals(ratio, rounds));
}

template <std::ranges::input_range R> bool HasDuplicate(R&& ie) {
  std::unordered_set<std::ranges::range_value_t<R>> seen;
  return std::ranges::any_of(ie, [&seen](const auto& item) { return !seen.insert(item).second; });
}

/// Each distinct item of `ie1` with its partner: the first item of `ie2` that has the same key, or a default
/// value.
template <std::ranges::input_range R1, std::ranges::input_range R2, class F1, class F2>
auto Match(R1&& ie1, R2&& ie2, F1&& key1Func, F2&& key2Func) {
  using Item1 = std::ranges::range_value_t<R1>;
  using Item2 = std::ranges::range_value_t<R2>;
  using Key = std::remove_cvref_t<std::invoke_result_t<F1&, const Item1&>>;
  OrderedMap<Item1, Key> keys;
  for (const auto& item : ie1) {
    RequireKey(item);
    Key key = key1Func(item);
    if (!keys.Contains(item)) keys[item] = std::move(key);
  }
  OrderedMap<Key, Item2> partners;
  for (const auto& item : ie2) {
    const Key key = key2Func(item);
    if (!partners.Contains(key)) partners[key] = item;
  }
  OrderedMap<Item1, Item2> matches;
  for (const auto& [item, key] : keys) {
    const Item2* partner = partners.Find(key);
    matches[item] = partner ? *partner : Item2();
  }
  return matches;
}
template <std::ranges::input_range R1, std::ranges::input_range R2, class F>
auto Match(R1&& ie1, R2&& ie2, F&& keyFunc) {
  return Match(ie1, ie2, keyFunc, keyFunc);
}

/// `paring(item, the one before it)` for each item but the first.
template <std::ranges::forward_range R, class F> auto ChainPair(R&& points, F&& paring) {
  using Point = std::ranges::range_reference_t<R>;
  std::vector<std::remove_cvref_t<std::invoke_result_t<F&, Point, Point>>> results;
  auto previous = std::ranges::begin(points);
  const auto end = std::ranges::end(points);
  if (previous == end) return results;
  for (auto current = std::ranges::next(previous); current != end; previous = current, ++current) {
    results.push_back(paring(*current, *previous));
  }
  return results;
}

/// The first `count` items come last.
template <std::ranges::input_range R>
std::vector<std::ranges::range_value_t<R>> SendToBack(R&& ie, int count) {
  std::vector<std::ranges::range_value_t<R>> items;
  std::ranges::copy(ie, std::back_inserter(items));
  if (count > 0 && static_cast<std::size_t>(count) < items.size()) {
    std::rotate(items.begin(), items.begin() + count, items.end());
  }
  return items;
}

/// A new chunk begins at each item for which `where` holds. The very first is not asked.
template <std::ranges::input_range R, class F>
std::vector<std::vector<std::ranges::range_value_t<R>>> SplitWhere(R&& l, F&& where) {
  std::vector<std::vector<std::ranges::range_value_t<R>>> chunks;
  for (const auto& item : l) {
    if (chunks.empty() || where(item)) chunks.emplace_back();
    chunks.back().push_back(item);
  }
  return chunks;
}

/// Chunks of `every` items; the last one may be shorter.
template <std::ranges::input_range R>
std::vector<std::vector<std::ranges::range_value_t<R>>> SplitEvery(R&& l, int every) {
  int place = 0;
  return SplitWhere(l, [&](const auto&) { return ++place % std::max(1, every) == 0; });
}

/// The first item of each sequence, then the second of each, until all have ended.
template <std::ranges::input_range R> auto LoopAcross(R&& ieie) {
  using Item = std::ranges::range_value_t<std::ranges::range_value_t<R>>;
  std::vector<std::vector<Item>> rows;
  std::size_t longest = 0;
  for (const auto& row : ieie) {
    std::ranges::copy(row, std::back_inserter(rows.emplace_back()));
    longest = std::max(longest, rows.back().size());
  }
  std::vector<Item> items;
  for (std::size_t i = 0; i < longest; ++i) {
    for (const auto& row : rows) {
      if (i < row.size()) items.push_back(row[i]);
    }
  }
  return items;
}

/// From value to key. Throws when two keys share a value.
template <class D> auto Flip(const D& dict) {
  using Entry = std::ranges::range_value_t<D>;
  OrderedMap<typename Entry::second_type, std::remove_const_t<typename Entry::first_type>> flipped;
  for (const auto& [key, value] : dict) {
    RequireKey(value);
    if (flipped.Contains(value)) throw std::invalid_argument("Key already exists: " + KeyText(value));
    flipped[value] = key;
  }
  return flipped;
}

/// From value to the key that `picker` takes from all keys with that value; the first one without a picker.
template <class D, class K = std::remove_const_t<typename std::ranges::range_value_t<D>::first_type>>
auto FlipSafe(const D& dict,
              const std::type_identity_t<std::function<K(const std::vector<K>&)>>& picker = {}) {
  using Value = typename std::ranges::range_value_t<D>::second_type;
  OrderedMap<Value, std::vector<K>> groups;
  for (const auto& [key, value] : dict) {
    RequireKey(value);
    groups[value].push_back(key);
  }
  OrderedMap<Value, K> flipped;
  for (const auto& [value, keys] : groups) flipped[value] = picker ? picker(keys) : keys.front();
  return flipped;
}

}  // namespace ArrayExtensions

}  // namespace ElbrinExtra
