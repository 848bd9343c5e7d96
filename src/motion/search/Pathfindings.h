#pragma once
#include <type_traits>

#include "engine/object/Static.h"
#include "motion/search/PriorityQueue.h"
#include "utility/core/OrderedMap.h"

/// Searches for the cheapest way through whatever has neighbours. Each type of node has one memory, which is
/// kept for the next search: none of the functions given may search among the same type.
namespace ElbrinExtra::Pathing::Pathfindings {

struct UnitCost {
  template <class T> float operator()(const T&, const T&) const { return 1; }
};
struct NoEstimate {
  template <class T> float operator()(const T&) const { return 0; }
  template <class T> float operator()(const T&, const T&) const { return 0; }
};

namespace detail {
template <class T> struct Memory {
  struct Reached {
    T parent{};
    float cost = 0;
  };
  Memory() { reached.Reserve(128); }
  PriorityQueue<T> open{128};
  OrderedMap<T, Reached> reached;
};
}  // namespace detail

/// From `n1` to the first node for which `predicate(node)` holds, both included in `result`. False, and an
/// empty result, when there is no way, or when that node is null. `neighborsFunc(node)` gives a list of
/// nodes, `costFunc(from, to)` what a step costs, `heuristicFunc(node)` at most what the rest of the way will
/// cost.
template <class T, class Goal, class Neighbors, class Cost = UnitCost, class Heuristic = NoEstimate>
bool ShortestPath(const std::type_identity_t<T>& n1, Goal&& predicate, Neighbors&& neighborsFunc,
                  Cost&& costFunc, Heuristic&& heuristicFunc, std::vector<T>& result) {
  auto& [open, reached] = engine::Static<detail::Memory<T>>();
  open.Clear();
  reached.Clear();
  result.clear();
  open.Enqueue(n1, 0);
  reached[n1] = {};
  while (!open.IsEmpty()) {
    const T current = open.Dequeue();
    if (predicate(current)) {
      if constexpr (requires { current == nullptr; }) {
        if (current == nullptr) return false;
      }
      for (T node = current; node != n1; node = reached.Find(node)->parent) result.push_back(node);
      result.push_back(n1);
      std::reverse(result.begin(), result.end());
      return true;
    }
    const float soFar = reached.Find(current)->cost;
    for (const T& next : neighborsFunc(current)) {
      const float cost = soFar + costFunc(current, next);
      const std::size_t known = reached.size();
      auto& place = reached[next];
      if (reached.size() == known && !(cost < place.cost)) continue;
      place = {current, cost};
      open.Enqueue(next, cost + heuristicFunc(next));
    }
  }
  return false;
}

/// The same to the node `n2`; `heuristicFunc(node, n2)` estimates the rest of the way.
template <class T, class Neighbors, class Cost = UnitCost, class Heuristic = NoEstimate>
bool AStar(const std::type_identity_t<T>& n1, const std::type_identity_t<T>& n2, Neighbors&& neighborsFunc,
           Cost&& costFunc, Heuristic&& heuristicFunc, std::vector<T>& result) {
  return ShortestPath(
      n1, [&n2](const T& node) { return node == n2; }, neighborsFunc, costFunc,
      [&](const T& node) { return heuristicFunc(node, n2); }, result);
}

}  // namespace ElbrinExtra::Pathing::Pathfindings
