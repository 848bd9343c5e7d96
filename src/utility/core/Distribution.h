#pragma once
#include <algorithm>
#include <cstdint>
#include <functional>
#include <ranges>
#include <stdexcept>
#include <type_traits>
#include <vector>

#include "utility/core/Keys.h"
#include "utility/core/OrderedMap.h"

// An amount shared out among several who take it.

namespace ElbrinExtra::MathUtils {

/// Whole units, one to each item in turn, none above its own limit if there are limits. What nobody can take
/// is not handed out. Throws for an item that comes twice.
template <std::ranges::input_range R, class T = std::ranges::range_value_t<R>>
OrderedMap<T, std::int32_t> OrderedDistribute(
    const R& ts, std::int32_t count,
    const std::type_identity_t<std::function<std::int32_t(const T&)>>& getMaxCount = {}) {
  OrderedMap<T, std::int32_t> units;
  for (const T& item : ts) {
    RequireKey(item);
    if (units.Contains(item)) throw std::invalid_argument("Key already exists: " + KeyText(item));
    units[item] = 0;
  }
  for (bool given = true; given;) {
    given = false;
    for (auto& [item, taken] : units) {
      if (count < 1) return units;
      if (getMaxCount && taken >= getMaxCount(item)) continue;
      ++taken;
      --count;
      given = true;
    }
  }
  return units;
}

/// Who has least gets first, until all have as much as the next one; what is left then is shared equally.
/// Nothing to share gives an empty map.
template <class T> OrderedMap<T, float> EquityDistribute(float amount, const OrderedMap<T, float>& having) {
  OrderedMap<T, float> shares;
  if (amount <= 0) return shares;
  std::vector<float> levels;
  for (const auto& [key, value] : having) levels.push_back(value);
  std::ranges::stable_sort(levels);

  float level = 0;  // to which all below it are raised
  for (std::size_t i = 0; i < levels.size(); ++i) {
    const auto group = static_cast<float>(i + 1);
    level = levels[i] + amount / group;
    if (i + 1 == levels.size() || level <= levels[i + 1]) break;
    amount -= (levels[i + 1] - levels[i]) * group;
  }
  for (const auto& [key, value] : having) shares[key] = std::max(level - value, 0.0f);
  return shares;
}

}  // namespace ElbrinExtra::MathUtils
