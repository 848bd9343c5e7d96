#pragma once
#include <string>
#include <string_view>
#include <vector>

#include "engine/reflect/Member.h"

namespace Corvane::Idle {

class IParameter;

/// Marks a property whose node its object offers by the property's name: `.With<InnerParameter>()`.
struct InnerParameter : engine::Attribute {};

/// For objects that offer nodes and are no set of them.
namespace ParameterUtils {

std::vector<std::string> AttributedPropertyNames(const engine::Type& type);
/// Null, and an error in the log, for a name that is none of them.
IParameter* GetAttributedProperty(const engine::Object& target, std::string_view name);

}  // namespace ParameterUtils

}  // namespace Corvane::Idle
