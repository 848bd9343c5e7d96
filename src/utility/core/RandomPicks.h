#pragma once
#include <algorithm>
#include <functional>
#include <optional>
#include <ranges>
#include <stdexcept>
#include <string>
#include <utility>
#include <vector>

#include "engine/base/Random.h"
#include "utility/core/HashCode.h"
#include "utility/core/StringUtils.h"

// Picks and orders by chance, by weight, and by a seed text that gives the same result on every machine.

namespace ElbrinExtra {

template <class R> using ItemOf = std::ranges::range_value_t<R>;

/// The text that decides where an item comes in a seeded order. None stands for the item's hash code.
template <class T> using SeedFunction = std::function<std::optional<std::string>(const T& item)>;
template <class T>
using PlacedSeedFunction = std::function<std::optional<std::string>(const T& item, int position)>;

namespace detail {

/// The seed text of an item that got none.
template <class T> std::string HashText(const T& item) {
  if constexpr (Hashable<T>) {
    return std::to_string(HashCode(item));
  } else {
    throw std::invalid_argument("These items need a seed text");
  }
}

/// Ascending by `key(item, position)`; equal keys keep their order. None for no items.
template <std::ranges::input_range R, class F>
std::optional<std::vector<ItemOf<R>>> OrderedBy(R&& l, F&& key) {
  std::vector<std::pair<std::invoke_result_t<F&, const ItemOf<R>&, int>, ItemOf<R>>> keyed;
  for (const auto& item : l) keyed.emplace_back(key(item, static_cast<int>(keyed.size())), item);
  if (keyed.empty()) return std::nullopt;
  std::ranges::stable_sort(
      keyed, {}, [](const auto& entry) -> const auto& { return entry.first; });
  std::vector<ItemOf<R>> items;
  for (auto& entry : keyed) items.push_back(std::move(entry.second));
  return items;
}

}  // namespace detail

inline namespace ArrayExtensions {

/// One of the items, each as likely as the others; a default value when there is none.
template <std::ranges::forward_range R>
ItemOf<R> GetRandom(R&& l, engine::Random& random = engine::Random::Shared()) {
  const auto count = static_cast<int>(std::ranges::distance(l));
  if (count == 0) return {};
  return *std::ranges::next(std::ranges::begin(l), random.Range(0, count));
}

/// The items by the digests of their seed texts. No order at all for no items.
template <std::ranges::input_range R>
std::optional<std::vector<ItemOf<R>>> SeededShuffle(R&& l, const SeedFunction<ItemOf<R>>& seedFunc) {
  return detail::OrderedBy(l, [&seedFunc](const ItemOf<R>& item, int) {
    const auto seed = seedFunc ? seedFunc(item) : std::nullopt;
    return StringUtils::FastHash(seed ? *seed : detail::HashText(item));
  });
}

/// The first of the seeded order; a default value when there is none.
template <std::ranges::input_range R> ItemOf<R> GetRandom(R&& l, const SeedFunction<ItemOf<R>>& seedFunc) {
  const auto order = SeededShuffle(l, seedFunc);
  return order ? order->front() : ItemOf<R>();
}
template <std::ranges::input_range R>
ItemOf<R> GetRandom(R&& l, const PlacedSeedFunction<ItemOf<R>>& seedFunc) {
  const auto order = detail::OrderedBy(l, [&seedFunc](const ItemOf<R>& item, int position) {
    const auto seed = seedFunc ? seedFunc(item, position) : std::nullopt;
    return StringUtils::FastHash(seed ? *seed : detail::HashText(item) + std::to_string(position));
  });
  return order ? order->front() : ItemOf<R>();
}

/// The first `count` of the seeded order.
template <std::ranges::input_range R>
std::optional<std::vector<ItemOf<R>>> GetRandom(R&& l, int count, const SeedFunction<ItemOf<R>>& seedFunc) {
  auto order = SeededShuffle(l, seedFunc);
  if (order)
    order->erase(order->begin() + std::clamp(count, 0, static_cast<int>(order->size())), order->end());
  return order;
}

/// The items in random order. No order at all for no items.
template <std::ranges::input_range R>
std::optional<std::vector<ItemOf<R>>> RandomShuffle(R&& l,
                                                    engine::Random& random = engine::Random::Shared()) {
  return detail::OrderedBy(l, [&random](const ItemOf<R>&, int) { return random.Value(); });
}

}  // namespace ArrayExtensions

namespace BasicGenerator {

/// From pairs of an item and its weight: one item, as likely as its share of all weights. When all weights
/// are 0 it is the first; a default value when there is none.
template <std::ranges::forward_range R>
auto GetWeightedRandom(R&& ie, engine::Random& random = engine::Random::Shared()) {
  using Item = std::remove_cvref_t<std::tuple_element_t<0, ItemOf<R>>>;
  double total = 0;
  for (const auto& [item, weight] : ie) total += weight;
  const float threshold = static_cast<float>(total) * random.Value();

  float sum = 0;
  auto last = std::ranges::end(ie);  // with a weight; sums of floats may end just below the threshold
  for (auto at = std::ranges::begin(ie); at != std::ranges::end(ie); ++at) {
    const auto& [item, weight] = *at;
    sum += weight;
    if (threshold <= sum) return Item(item);
    if (weight > 0) last = at;
  }
  return last == std::ranges::end(ie) ? Item() : Item(std::get<0>(*last));
}

}  // namespace BasicGenerator

}  // namespace ElbrinExtra
