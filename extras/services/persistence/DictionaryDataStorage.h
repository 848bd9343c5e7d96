#pragma once
#include "services/persistence/BinarySerializer.h"
#include "services/persistence/DataStorage.h"

namespace Corvane {

template <class K, class V> class DictionaryDataStorage : public DataStorage<AbstractPersistentData<K, V>> {
 public:
  using DataStorage<AbstractPersistentData<K, V>>::DataStorage;
  using Key = typename AbstractPersistentData<K, V>::Key;

  bool ContainsKey(Key key) const { return this->Data()->ContainsKey(key); }
  void Remove(Key key) { this->Data()->Remove(key); }
  void Clear() override { this->Data()->Clear(); }
};

template <class K, class V> class BinaryDictionaryDataStorage : public DictionaryDataStorage<K, V> {
 public:
  explicit BinaryDictionaryDataStorage(std::string path)
      : DictionaryDataStorage<K, V>(std::move(path), std::make_shared<BinarySerializer>()) {}
};

}  // namespace Corvane
