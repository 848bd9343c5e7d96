#pragma once
#include "engine/reflect/Member.h"

// Marks of members for those who read descriptions.
namespace ElbrinExtra {

/// Something reaches the member by nothing but its name.
struct ReflectionUsedAttribute : engine::Attribute {};
/// It is only there for those who still use it.
struct ObsoleteAttribute : engine::Attribute {};

}  // namespace ElbrinExtra
