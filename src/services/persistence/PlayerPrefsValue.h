/*
 * Binds one key and its fallback to a pair of keyed functions, so that the base class sees a
 * getter without arguments and a setter that takes just the value.
 */
#pragma once
#include <string>

#include "services/persistence/AbstractCachedValue.h"

namespace Corvane {

/// A cached value that lives under a key: `PlayerPrefsValue<bool>("music", PrefsGetBool, PrefsSetBool,
/// true)`.
template <class TData> class PlayerPrefsValue : public AbstractCachedValue<TData> {
 public:
  using KeyedGetter = std::function<TData(const std::string& key, const TData& otherwise)>;
  using KeyedSetter = std::function<void(const std::string& key, const TData& value)>;

  // The lambdas own copies of key, functions and fallback, so the arguments need not outlive this
  // call. The fallback goes along with every read and is not written here.
  PlayerPrefsValue(const std::string& key, KeyedGetter getter, KeyedSetter setter, TData otherwise = {})
      : AbstractCachedValue<TData>(
            [key, getter = std::move(getter), otherwise = std::move(otherwise)] {
              return getter(key, otherwise);
            },
            [key, setter = std::move(setter)](const TData& value) { setter(key, value); }) {}
};

}  // namespace Corvane
