#pragma once
#include <cstddef>
#include <cstdint>
#include <iterator>
#include <span>
#include <stdexcept>
#include <utility>
#include <vector>

#include "engine/reflect/Describe.h"
#include "engine/text/Format.h"
#include "utility/core/HashCode.h"
#include "utility/core/Keys.h"
#include "utility/core/OrderedMap.h"
#include "utility/core/PrimeHelper.h"

namespace ElbrinExtra {

template <class K> struct KeyComparer {
  bool Equals(const K& a, const K& b) const { return a == b; }
  std::int32_t GetHashCode(const K& key) const { return HashCode(key); }
};

/// A hash table that is stored and restored as it stands, without being built again.
/// Its entries are walked slot by slot: in the order of insertion, but a new entry takes the slot that was
/// freed last.
template <class K, class V, class Comparer = KeyComparer<K>> class SerializableDictionary {
  DESCRIBED_TEMPLATE(SerializableDictionary) {
    type.template Property<&SerializableDictionary::Stored, &SerializableDictionary::Restore>("table")
        .Stored();
  }

 public:
  using Pair = std::pair<K, V>;
  using PrimeHelper = ElbrinExtra::PrimeHelper;

  /// What is stored. Each vector has one place for each slot.
  struct Table {
    DESCRIBED_TEMPLATE(Table) {
      type.template Field<&Table::buckets>("buckets");
      type.template Field<&Table::hashCodes>("hashCodes");
      type.template Field<&Table::next>("next");
      type.template Field<&Table::count>("count");
      type.template Field<&Table::version>("version");
      type.template Field<&Table::freeList>("freeList");
      type.template Field<&Table::freeCount>("freeCount");
      type.template Field<&Table::keys>("keys");
      type.template Field<&Table::values>("values");
    }

    std::vector<std::int32_t> buckets;    // the first slot of each chain, or -1
    std::vector<std::int32_t> hashCodes;  // not negative; -1 in a free slot
    std::vector<std::int32_t> next;       // the next slot of the chain, or of the free ones; -1 at the end
    std::int32_t count = 0;               // slots used so far, with those that are free again
    std::int32_t version = 0;             // counts the changes
    std::int32_t freeList = -1;
    std::int32_t freeCount = 0;
    std::vector<K> keys;
    std::vector<V> values;
    bool operator==(const Table&) const = default;
  };

  /// Walks the entries. Any change of the dictionary meanwhile makes the next step throw.
  class Enumerator {
   public:
    using value_type = Pair;
    using difference_type = std::ptrdiff_t;

    explicit Enumerator(const SerializableDictionary& dictionary)
        : dictionary_(&dictionary), version_(dictionary.table_.version) {}

    bool MoveNext() {
      CheckVersion();
      const Table& table = dictionary_->table_;
      while (index_ < table.count) {
        const auto slot = static_cast<std::size_t>(index_++);
        if (table.hashCodes[slot] < 0) continue;
        current_ = {table.keys[slot], table.values[slot]};
        return true;
      }
      index_ = table.count + 1;
      current_ = {};
      return false;
    }
    const Pair& Current() const { return current_; }
    void Reset() {
      CheckVersion();
      index_ = 0;
      current_ = {};
    }

    // For loops over the dictionary.
    const Pair& operator*() const { return current_; }
    Enumerator& operator++() {
      MoveNext();
      return *this;
    }
    void operator++(int) { MoveNext(); }
    bool operator==(std::default_sentinel_t) const { return index_ > dictionary_->table_.count; }

   private:
    void CheckVersion() const {
      if (version_ == dictionary_->table_.version) return;
      throw std::logic_error(engine::Format("Enumerator version {0} != Dictionary version {1}", version_,
                                            dictionary_->table_.version));
    }

    const SerializableDictionary* dictionary_;
    std::int32_t version_;
    std::int32_t index_ = 0;
    Pair current_;
  };

  SerializableDictionary() : SerializableDictionary(0) {}
  explicit SerializableDictionary(Comparer comparer) : SerializableDictionary(0, std::move(comparer)) {}
  explicit SerializableDictionary(int capacity, Comparer comparer = {}) : comparer_(std::move(comparer)) {
    if (capacity < 0) throw std::out_of_range("capacity");
    Initialize(capacity);
  }
  /// With the entries of another map.
  template <class D>
  requires requires(const D& d) { d.begin()->second; }
  explicit SerializableDictionary(const D& dictionary, Comparer comparer = {})
      : SerializableDictionary(static_cast<int>(dictionary.size()), std::move(comparer)) {
    for (const auto& [key, value] : dictionary) Add(key, value);
  }
  /// Restores what `Stored` gave. Throws for a table that does not hold together.
  explicit SerializableDictionary(Table stored, Comparer comparer = {})
      : table_(std::move(stored)), comparer_(std::move(comparer)) {
    if (table_.buckets.empty()) Initialize(0);
    Check();
  }
  const Table& Stored() const { return table_; }
  void Restore(Table stored) { *this = SerializableDictionary(std::move(stored), comparer_); }

  /// Throws for a key that is not there.
  V Get(const K& key) const {
    const std::int32_t slot = FindIndex(key);
    if (slot < 0) throw std::out_of_range(KeyText(key));
    return table_.values[At(slot)];
  }
  V Get(const K& key, const V& defaultValue) const {
    const std::int32_t slot = FindIndex(key);
    return slot < 0 ? defaultValue : table_.values[At(slot)];
  }
  void Set(const K& key, const V& value) { Insert(key, value, false); }

  OrderedMap<K, V> AsDictionary() const {
    OrderedMap<K, V> dictionary;
    for (const auto& [key, value] : *this) dictionary[key] = value;
    return dictionary;
  }
  int Count() const { return table_.count - table_.freeCount; }
  std::vector<K> Keys() const { return Used(table_.keys); }
  std::vector<V> Values() const { return Used(table_.values); }
  bool IsReadOnly() const { return false; }

  bool ContainsKey(const K& key) const { return FindIndex(key) >= 0; }
  bool ContainsValue(const V& value) const {
    for (const V& other : Values()) {
      if (other == value) return true;
    }
    return false;
  }
  bool Contains(const Pair& pair) const {
    const std::int32_t slot = FindIndex(pair.first);
    return slot >= 0 && table_.values[At(slot)] == pair.second;
  }
  bool TryGetValue(const K& key, V& value) const {
    const std::int32_t slot = FindIndex(key);
    value = slot < 0 ? V() : table_.values[At(slot)];
    return slot >= 0;
  }

  /// Throws when the key is there already.
  void Add(const K& key, const V& value) { Insert(key, value, true); }
  void Add(const Pair& pair) { Add(pair.first, pair.second); }

  bool Remove(const K& key) {
    RequireKey(key);
    const std::int32_t hash = Hash(key);
    std::int32_t* link = &table_.buckets[BucketOf(hash)];  // what leads to the slot
    while (*link >= 0 && !Holds(*link, hash, key)) link = &table_.next[At(*link)];
    if (*link < 0) return false;
    const std::int32_t slot = *link;
    *link = table_.next[At(slot)];
    table_.hashCodes[At(slot)] = -1;
    table_.next[At(slot)] = table_.freeList;
    table_.keys[At(slot)] = K();
    table_.values[At(slot)] = V();
    table_.freeList = slot;
    ++table_.freeCount;
    ++table_.version;
    return true;
  }
  /// Whatever its value is.
  bool Remove(const Pair& pair) { return Remove(pair.first); }

  void Clear() {
    if (table_.count < 1) return;
    const std::int32_t version = table_.version;
    const std::size_t size = table_.buckets.size();
    table_ = {};
    Allocate(size);
    table_.version = version + 1;
  }

  void CopyTo(std::span<Pair> array, int index) const {
    const auto length = static_cast<std::int64_t>(array.size());
    if (index < 0 || index > length) {
      throw std::out_of_range(engine::Format("index = {0} array.Length = {1}", index, length));
    }
    if (length - index < Count()) {
      throw std::invalid_argument(
          engine::Format("The number of elements in the dictionary ({0}) is greater than the available space "
                         "from index to the end of the destination array {1}.",
                         Count(), length));
    }
    for (const Pair& pair : *this) array[At(index++)] = pair;
  }

  Enumerator GetEnumerator() const { return Enumerator(*this); }
  Enumerator begin() const { return ++GetEnumerator(); }
  std::default_sentinel_t end() const { return {}; }

 private:
  static std::size_t At(std::int32_t slot) { return static_cast<std::size_t>(slot); }
  std::int32_t Hash(const K& key) const { return comparer_.GetHashCode(key) & 0x7fffffff; }
  std::size_t BucketOf(std::int32_t hash) const { return At(hash) % table_.buckets.size(); }
  bool Holds(std::int32_t slot, std::int32_t hash, const K& key) const {
    return table_.hashCodes[At(slot)] == hash && comparer_.Equals(table_.keys[At(slot)], key);
  }

  std::int32_t FindIndex(const K& key) const {
    RequireKey(key);
    const std::int32_t hash = Hash(key);
    std::int32_t slot = table_.buckets[BucketOf(hash)];
    while (slot >= 0 && !Holds(slot, hash, key)) slot = table_.next[At(slot)];
    return slot;
  }

  void Insert(const K& key, const V& value, bool add) {
    const std::int32_t found = FindIndex(key);
    if (found >= 0 && add) throw std::invalid_argument("Key already exists: " + KeyText(key));
    ++table_.version;
    if (found >= 0) {
      table_.values[At(found)] = value;
      return;
    }
    std::int32_t slot = table_.freeList;
    if (table_.freeCount > 0) {
      table_.freeList = table_.next[At(slot)];
      --table_.freeCount;
    } else {
      if (At(table_.count) == table_.keys.size()) Resize();
      slot = table_.count++;
    }
    table_.hashCodes[At(slot)] = Hash(key);
    table_.keys[At(slot)] = key;
    table_.values[At(slot)] = value;
    Link(slot);
  }

  /// Puts the slot in front of its chain.
  void Link(std::int32_t slot) {
    std::int32_t& first = table_.buckets[BucketOf(table_.hashCodes[At(slot)])];
    table_.next[At(slot)] = first;
    first = slot;
  }

  void Initialize(int capacity) { Allocate(At(PrimeHelper::GetPrime(capacity))); }
  void Allocate(std::size_t size) {
    table_.buckets.assign(size, -1);
    table_.hashCodes.resize(size);
    table_.next.resize(size);
    table_.keys.resize(size);
    table_.values.resize(size);
  }
  void Resize() {  // no slot is free
    Allocate(At(PrimeHelper::ExpandPrime(table_.count)));
    for (std::int32_t slot = 0; slot < table_.count; ++slot) Link(slot);
  }

  template <class T> std::vector<T> Used(const std::vector<T>& all) const {
    std::vector<T> used;
    for (std::int32_t slot = 0; slot < table_.count; ++slot) {
      if (table_.hashCodes[At(slot)] >= 0) used.push_back(all[At(slot)]);
    }
    return used;
  }

  /// Each used slot stands in the chain of its hash code, each free one in the list of those.
  void Check() const {
    const std::size_t size = table_.buckets.size();
    bool sound = table_.hashCodes.size() == size && table_.next.size() == size &&
                 table_.keys.size() == size && table_.values.size() == size && table_.count >= 0 &&
                 At(table_.count) <= size;
    std::int32_t seen = 0;
    const auto walk = [&](std::int32_t slot, auto belongs) {
      for (; sound && slot != -1; slot = table_.next[At(slot)]) {
        sound =
            slot >= 0 && slot < table_.count && seen++ < table_.count && belongs(table_.hashCodes[At(slot)]);
        if (!sound) return;
      }
    };
    for (std::size_t bucket = 0; sound && bucket < size; ++bucket) {
      walk(table_.buckets[bucket], [&](std::int32_t hash) { return hash >= 0 && BucketOf(hash) == bucket; });
    }
    const std::int32_t used = seen;
    walk(table_.freeList, [](std::int32_t hash) { return hash == -1; });
    if (!sound || seen != table_.count || seen - used != table_.freeCount) {
      throw std::invalid_argument("The stored table of a dictionary does not hold together");
    }
  }

  Table table_;
  Comparer comparer_;
};

}  // namespace ElbrinExtra
