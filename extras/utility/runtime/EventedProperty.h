#pragma once
#include <functional>

#include "engine/object/Event.h"

/// A value that others keep, and that tells whenever it is set. Without a getter it reads as the empty value.
template <class T> class EventedProperty {
 public:
  EventedProperty() = default;
  EventedProperty(std::function<T()> getter, std::function<void(const T&)> setter)
      : getter_(std::move(getter)), setter_(std::move(setter)) {}

  EventedProperty& Get(std::function<T()> getter) {
    getter_ = std::move(getter);
    return *this;
  }
  EventedProperty& Set(std::function<void(const T&)> setter) {
    setter_ = std::move(setter);
    return *this;
  }

  T Value() const { return getter_ ? getter_() : T(); }
  void SetValue(const T& value) {
    if (setter_) setter_(value);
    OnValueChanged();
  }
  engine::Event<> OnValueChanged;

 private:
  std::function<T()> getter_;
  std::function<void(const T&)> setter_;
};
