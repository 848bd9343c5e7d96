#pragma once
#include <utility>

#include "utility/runtime/StoredPref.h"

/// A value that moves to and from the preferences only when it is told to.
class CachedPref {
 public:
  explicit CachedPref(std::string key) : prefKey_(std::move(key)) {}
  virtual ~CachedPref() = default;

  const std::string& PrefKey() const { return prefKey_; }
  virtual bool HasKey() const { return StoredPref::Has(prefKey_); }
  virtual void Load() = 0;
  virtual void Save() = 0;

 private:
  std::string prefKey_;
};

template <class T> class CachedPrefOf : public CachedPref {
 public:
  explicit CachedPrefOf(std::string key, T def = T())
      : CachedPref(std::move(key)), defaultValue_(std::move(def)) {}

  /// Before the first Load it is the empty value, not the default.
  const T& Value() const { return value_; }
  operator const T&() const { return value_; }
  void SetValue(T value) {
    value_ = std::move(value);
    valueEverSet_ = true;
  }
  /// Save then also writes a value that was only loaded.
  CachedPrefOf& SetAlwaysSaved(bool b = true) {
    alwaysSave_ = b;
    return *this;
  }
  void Load() override { value_ = StoredPref::Get(PrefKey(), defaultValue_); }
  void Save() override {
    if (valueEverSet_ || alwaysSave_) StoredPref::Set(PrefKey(), value_);
  }

 private:
  T defaultValue_, value_{};
  bool alwaysSave_ = false, valueEverSet_ = false;
};

using CachedPrefBool = CachedPrefOf<bool>;
using CachedPrefInt = CachedPrefOf<std::int32_t>;
using CachedPrefFloat = CachedPrefOf<float>;
using CachedPrefString = CachedPrefOf<std::string>;
