#pragma once
#include <memory>
#include <stdexcept>
#include <utility>

#include "utility/core/Keys.h"
#include "utility/core/OrderedMap.h"
#include "utility/core/RandomPicks.h"

namespace ElbrinExtra {

/// Items to pick from, each as likely as its share of all weights.
template <class T> class WeightedList {
 public:
  std::shared_ptr<OrderedMap<T, float>> weights;

  /// From pairs of an item and its weight. Throws for an item that comes twice.
  template <std::ranges::input_range R>
  explicit WeightedList(const R& w) : weights(std::make_shared<OrderedMap<T, float>>()) {
    for (const auto& [item, weight] : w) {
      RequireKey(item);
      if (weights->Contains(item)) throw std::invalid_argument("Key already exists: " + KeyText(item));
      (*weights)[item] = weight;
    }
  }
  /// The map stays shared: what changes there changes here.
  explicit WeightedList(std::shared_ptr<OrderedMap<T, float>> w) : weights(std::move(w)) {}

  float SumWeight() const {
    double sum = 0;
    for (const auto& [item, weight] : *weights) sum += weight;
    return static_cast<float>(sum);
  }

  /// A default value, and no draw, when the weights add up to nothing.
  T GetRandom(engine::Random& random = engine::Random::Shared()) const {
    return SumWeight() > 0 ? BasicGenerator::GetWeightedRandom(*weights, random) : T();
  }
};

}  // namespace ElbrinExtra
