#pragma once
#include <functional>
#include <optional>

#include "engine/object/Event.h"

namespace Corvane {

/// A value that lives somewhere slower: read once, written through on every change.
template <class TData> class AbstractCachedValue {
 public:
  using Getter = std::function<TData()>;
  using Setter = std::function<void(const TData&)>;

  AbstractCachedValue(Getter getter, Setter setter)
      : getter_(std::move(getter)), setter_(std::move(setter)) {}

  const TData& Value() const {
    if (!value_) value_ = getter_();
    return *value_;
  }
  void SetValue(const TData& value) {
    const TData written = value;
    value_ = written;
    setter_(written);
    Changed(written);
  }
  operator const TData&() const { return Value(); }  // NOLINT: it stands for its value
  /// The next read asks the place where it lives again.
  void Reset() { value_.reset(); }

  engine::Event<TData> Changed;  // after every write, even of the same value

 private:
  Getter getter_;
  Setter setter_;
  mutable std::optional<TData> value_;
};

}  // namespace Corvane
