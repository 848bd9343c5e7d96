#pragma once
#include <string>

#include "engine/reflect/Member.h"

/// Gives a member a name for others than its own class.
struct NamedAttribute : engine::Attribute {
  explicit NamedAttribute(std::string name) : name(std::move(name)) {}
  std::string name;
};

/// The key of the remote configuration under which a property of it is found.
struct CFKeyAttribute : NamedAttribute {
  using NamedAttribute::NamedAttribute;
};

/// The key under which a property takes a remote value.
struct ConfigurableAttribute : NamedAttribute {
  using NamedAttribute::NamedAttribute;
};
