#pragma once
#include <string>
#include <vector>

#include "engine/reflect/Member.h"
#include "engine/scene/Component.h"

namespace engine {
class Dropdown;
}

namespace Corvane {

/// Fills a drop-down.
class AbstractDropdown : public engine::Component {
  DESCRIBED(AbstractDropdown, engine::Component)

 public:
  engine::Ref<engine::Dropdown> dropdown;

  virtual std::vector<std::string> Options() const = 0;
  /// What stood there before goes.
  virtual void SetUp();
};

/// Offers the names of an enumeration.
class EnumPropertyDropdown : public AbstractDropdown {
  DESCRIBED(EnumPropertyDropdown, AbstractDropdown)

 public:
  // Whose names they are.
  engine::Ref<engine::Object> target;
  engine::Accessor property;

  using AbstractDropdown::SetUp;
  /// Throws when the property is no enumeration.
  void SetUp(engine::Object* newTarget, const engine::Accessor& newProperty);
  std::vector<std::string> Options() const override;
  /// The property stays as it is.
  void OnValueChanged(std::int32_t /*index*/) {}
};

}  // namespace Corvane
