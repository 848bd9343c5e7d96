#pragma once
#include <cstdint>
#include <string>
#include <vector>

#include "engine/object/Event.h"

namespace ElbrinExtra::DataArchitecture {

/// Holds one value.
class IValue {
 public:
  virtual ~IValue() = default;
};
template <class T> class IValueOf : public virtual IValue {
 public:
  virtual const T& Value() const = 0;
  virtual void SetValue(const T& value) = 0;
};

/// Has one event that matters most, and lets others raise it.
class IEvent {
 public:
  virtual ~IEvent() = default;
  virtual engine::Event<>& OnMainEvent() = 0;
  virtual void InvokeMainEvent() = 0;
};

/// Offers some numbers by index.
class IValuesGiver {
 public:
  virtual ~IValuesGiver() = default;
  virtual std::vector<std::string> GivingLabels() const = 0;
  virtual double GetGivingValue(std::int32_t index) const = 0;
  engine::Event<std::int32_t> OnGivingValueChanged;
};

}  // namespace ElbrinExtra::DataArchitecture
