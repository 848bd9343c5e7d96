#pragma once
#include "services/persistence/PersistentValue.h"
#include "utility/core/OrderedMap.h"

namespace Corvane {

class IDataPersistent;

/// Named values, in the order in which they were first set.
template <class K, class V> class AbstractPersistentData {
 public:
  using Key = typename OrderedMap<K, V>::Key;

  AbstractPersistentData() = default;
  AbstractPersistentData(const AbstractPersistentData&) = delete;
  AbstractPersistentData& operator=(const AbstractPersistentData&) = delete;

  /// The value as it is stored.
  bool TryGetValue(Key key, V& value) const {
    const V* found = data_.Find(key);
    value = found ? *found : V();
    return found;
  }
  template <class T> bool TryGet(Key key, Stored<T>& value) const {
    const V* found = data_.Find(key);
    value = found ? found->template As<T>() : Stored<T>();
    return found;
  }
  /// `otherwise` stands in for a missing key only: a value that is no T throws.
  template <class T> Stored<T> Get(Key key, Stored<T> otherwise = {}) const {
    const V* found = data_.Find(key);
    return found ? found->template As<T>() : std::move(otherwise);
  }
  void Set(Key key, V value);
  bool ContainsKey(Key key) const { return data_.Contains(key); }
  void Remove(Key key);
  void Clear() { data_.Clear(); }

  void Reserve(std::size_t count) { data_.Reserve(count); }
  std::size_t Count() const { return data_.size(); }
  auto begin() const { return data_.begin(); }
  auto end() const { return data_.end(); }

 protected:
  OrderedMap<K, V> data_;
};

template <class K, class V> void AbstractPersistentData<K, V>::Set(Key key, V value) {
  data_[key] = std::move(value);
}
template <class K, class V> void AbstractPersistentData<K, V>::Remove(Key key) { data_.Remove(key); }

extern template class AbstractPersistentData<std::string, PersistentValue>;  // compiled once

/// A node of the save tree: `node.Set("level", 3)`, `node.Get<int>("level", 1)`.
/// A child node or list that is read is the stored one itself, shared, and not a copy.
class PersistentData : public AbstractPersistentData<std::string, PersistentValue> {
 public:
  template <class T> Stored<T> GetOrCreate(std::string_view key) {
    if (const PersistentValue* found = data_.Find(key); found && !found->IsNull()) return found->As<T>();
    Stored<T> made{};
    if constexpr (!std::is_same_v<Stored<T>, T>) made = std::make_shared<T>();
    Set(key, made);
    return made;
  }

  /// Into or from the child node under the model's key, or this node itself (`root`). The child is used
  /// again, with what it holds; loading without one leaves the model alone.
  void Store(IDataPersistent& model, bool root = false);
  void Load(IDataPersistent& model, bool root = false);
  /// Into a new child node that replaces the one under `key`, or from that one.
  void Store(std::string_view key, IDataPersistent& model);
  void Load(std::string_view key, IDataPersistent& model);

  /// Removes every value but the child nodes, in these as well.
  void ClearMaintainChildren();
};

}  // namespace Corvane
