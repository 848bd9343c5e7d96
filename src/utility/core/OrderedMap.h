#pragma once
#include <cstdint>
#include <functional>
#include <string>
#include <string_view>
#include <type_traits>
#include <utility>
#include <vector>

/// A map that is walked in the order in which its keys were first put in. Putting in and removing moves the
/// values, so keep no pointer to one; removing a key takes the longer the larger the map is.
template <class K, class V> class OrderedMap {
 public:
  using Key = std::conditional_t<std::is_same_v<K, std::string>, std::string_view, const K&>;
  using Entry = std::pair<K, V>;

  V* Find(Key key) {
    const std::size_t place = PlaceOf(key);
    return place < entries_.size() ? &entries_[place].second : nullptr;
  }
  const V* Find(Key key) const { return const_cast<OrderedMap*>(this)->Find(key); }
  bool Contains(Key key) const { return Find(key) != nullptr; }

  /// The value of the key, a new one when there is none.
  V& operator[](Key key) {
    const std::size_t slot = slots_.empty() ? 0 : SlotOf(key);
    const std::size_t place = slots_.empty() ? PlaceOf(key) : slots_[slot] - std::size_t{1};
    if (place < entries_.size()) return entries_[place].second;
    entries_.emplace_back(K(key), V());
    if (entries_.size() * 2 <= slots_.size()) {
      slots_[slot] = static_cast<std::uint32_t>(entries_.size());
    } else if (entries_.size() > kUnindexed) {
      Index();
    }
    return entries_.back().second;
  }

  bool Remove(Key key) {
    const std::size_t place = PlaceOf(key);
    if (place == entries_.size()) return false;
    entries_.erase(entries_.begin() + static_cast<std::ptrdiff_t>(place));
    Index();
    return true;
  }
  /// Removes each entry for which `remove(key, value)` is true.
  template <class F> void RemoveIf(F&& remove) {
    std::erase_if(entries_,
                  [&remove](Entry& entry) { return remove(std::as_const(entry.first), entry.second); });
    Index();
  }
  void Clear() {
    entries_.clear();
    slots_.clear();
  }
  void Reserve(std::size_t count) { entries_.reserve(count); }

  std::size_t size() const { return entries_.size(); }
  bool empty() const { return entries_.empty(); }
  auto begin() { return entries_.begin(); }
  auto end() { return entries_.end(); }
  auto begin() const { return entries_.begin(); }
  auto end() const { return entries_.end(); }

 private:
  static constexpr std::size_t kUnindexed = 8;  // so few are compared faster than they are hashed

  /// Where the key stands in the index, or would.
  std::size_t SlotOf(Key key) const {
    const std::size_t mask = slots_.size() - 1;
    // Hashes of pointers and references differ in few bits, which the product spreads.
    const std::uint64_t hash = std::hash<std::remove_cvref_t<Key>>()(key) * 0x9E3779B97F4A7C15u;
    std::size_t slot = (hash >> 32) & mask;
    while (slots_[slot] != 0 && entries_[slots_[slot] - 1].first != key) slot = (slot + 1) & mask;
    return slot;
  }

  /// The number of entries when there is no such key.
  std::size_t PlaceOf(Key key) const {
    if (!slots_.empty()) {
      const std::uint32_t found = slots_[SlotOf(key)];
      return found != 0 ? found - 1 : entries_.size();
    }
    std::size_t place = 0;
    while (place < entries_.size() && entries_[place].first != key) ++place;
    return place;
  }

  void Index() {
    slots_.clear();
    if (entries_.size() <= kUnindexed) return;
    std::size_t count = 4 * kUnindexed;
    while (count < entries_.size() * 4) count *= 2;
    slots_.resize(count);
    for (std::size_t place = 0; place < entries_.size(); ++place) {
      slots_[SlotOf(entries_[place].first)] = static_cast<std::uint32_t>(place + 1);
    }
  }

  std::vector<Entry> entries_;
  std::vector<std::uint32_t> slots_;  // one more than the place of the entry; 0 is free
};
