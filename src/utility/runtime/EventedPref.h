/*
 * Wraps one preference key with a default value and a callback. Nothing is cached: reads and
 * writes go to StoredPref under the key, so two objects with the same key share the value, but
 * each has its own callback.
 */
#pragma once
#include <utility>

#include "engine/object/Event.h"
#include "utility/runtime/StoredPref.h"

/// A value that lives in the preferences alone, and tells when it is set.
class EventedPref {
 public:
  explicit EventedPref(std::string key) : prefKey_(std::move(key)) {}
  virtual ~EventedPref() = default;

  const std::string& PrefKey() const { return prefKey_; }
  virtual bool HasKey() const { return StoredPref::Has(prefKey_); }
  engine::Callback<> OnValueChanged;

 private:
  std::string prefKey_;
};

template <class T> class EventedPrefOf : public EventedPref {
 public:
  explicit EventedPrefOf(std::string key, T def = T())
      : EventedPref(std::move(key)), defaultValue_(std::move(def)) {}

  // Looks the value up anew each time, so it should not be taken for a cheap field.
  T Value() const { return StoredPref::Get(PrefKey(), defaultValue_); }
  operator T() const { return Value(); }
  void SetValue(const T& value) {
    // Stored before the callback, so that a listener reading Value() sees the new one. The
    // callback also runs when the value is the same as before.
    StoredPref::Set(PrefKey(), value);
    OnValueChanged();
  }

 private:
  T defaultValue_;
};

using EventedPrefBool = EventedPrefOf<bool>;
using EventedPrefInt = EventedPrefOf<std::int32_t>;
using EventedPrefFloat = EventedPrefOf<float>;
using EventedPrefString = EventedPrefOf<std::string>;
