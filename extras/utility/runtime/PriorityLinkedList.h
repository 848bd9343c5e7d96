#pragma once
#include <algorithm>
#include <functional>
#include <list>
#include <span>
#include <stdexcept>
#include <string>

#include "engine/base/Random.h"
#include "utility/runtime/Logger.h"

/// A linked list that stays in descending order; among equals a new item comes first.
template <class T> class PriorityLinkedList {
 public:
  void Add(const T& item) {
    nodes_.insert(std::find_if(nodes_.begin(), nodes_.end(), [&](const T& node) { return !(item < node); }),
                  item);
  }
  int Count() const { return static_cast<int>(nodes_.size()); }
  bool IsReadOnly() const { return false; }
  void Clear() { nodes_.clear(); }
  bool Contains(const T& item) const { return std::find(nodes_.begin(), nodes_.end(), item) != nodes_.end(); }
  bool Remove(const T& item) {
    const auto found = std::find(nodes_.begin(), nodes_.end(), item);
    if (found == nodes_.end()) return false;
    nodes_.erase(found);
    return true;
  }
  void CopyTo(std::span<T> array, std::size_t index) const {
    if (index > array.size() || array.size() - index < nodes_.size()) throw std::out_of_range("index");
    std::copy(nodes_.begin(), nodes_.end(), array.begin() + static_cast<std::ptrdiff_t>(index));
  }
  auto begin() const { return nodes_.begin(); }
  auto end() const { return nodes_.end(); }

  bool Consistent() const { return std::is_sorted(nodes_.begin(), nodes_.end(), std::greater<T>()); }
  std::string Description() const {
    std::string text;
    for (const T& node : nodes_) text += engine::Format("{0},", node);
    return text;
  }

  /// Writes to the log whether random numbers stay in order.
  static void OneTest() {
    engine::Random& random = engine::Random::Shared();
    PriorityLinkedList<int> list;
    for (int count = random.Range(20, 40); count > 0; --count) list.Add(random.Range(0, 1000));
    if (list.Consistent()) {
      Logger::Log("TEST", "{0}", list.Description());
    } else {
      Logger::Error("TEST", "{0}", list.Description());
    }
  }

 private:
  std::list<T> nodes_;
};
