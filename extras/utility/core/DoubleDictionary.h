#pragma once
#include <stdexcept>

#include "utility/core/Keys.h"
#include "utility/core/OrderedMap.h"

namespace ElbrinExtra {

/// A map with two keys: for each first key a map of its own, made when it is first asked for.
template <class T1, class T2, class T3> class DoubleDictionary : public OrderedMap<T1, OrderedMap<T2, T3>> {
 public:
  /// Throws when the second key is not there.
  T3& Get(const T1& key1, const T2& key2) {
    if (T3* value = (*this)[key1].Find(key2)) return *value;
    throw std::out_of_range(KeyText(key2));
  }
  void Set(const T1& key1, const T2& key2, const T3& value) { (*this)[key1][key2] = value; }

  // These make nothing.
  bool ContainsKey(const T1& key1, const T2& key2) const { return FindValue(key1, key2) != nullptr; }
  bool TryGetValue(const T1& key1, const T2& key2, T3& val) const {
    const T3* value = FindValue(key1, key2);
    val = value ? *value : T3();
    return value != nullptr;
  }

 private:
  const T3* FindValue(const T1& key1, const T2& key2) const {
    const OrderedMap<T2, T3>* inner = this->Find(key1);
    return inner ? inner->Find(key2) : nullptr;
  }
};

}  // namespace ElbrinExtra
