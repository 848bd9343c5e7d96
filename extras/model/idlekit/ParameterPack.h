#pragma once
#include <string_view>
#include <type_traits>

#include "engine/reflect/Value.h"
#include "model/idlekit/AParameter.h"
#include "utility/core/OrderedMap.h"
#include "utility/runtime/NamedAttribute.h"

namespace ElbrinExtra::Idle {

/// Marks a field or property that takes the parameter of that name from a pack; without a name, that of its
/// own name.
struct ParameterLookupAttribute : NamedAttribute {
  explicit ParameterLookupAttribute(std::string name = {}) : NamedAttribute(std::move(name)) {}
};

/// Parameters by their labels.
class ParameterPack {
 public:
  OrderedMap<std::string, std::shared_ptr<AParameter>> paramDict;

  std::shared_ptr<AParameter> operator[](std::string_view label) const;
  /// Null also for a parameter of another kind.
  template <class T> std::shared_ptr<T> GetParam(std::string_view label) const {
    return std::dynamic_pointer_cast<T>((*this)[label]);
  }
  template <class T> void GetParam(std::shared_ptr<T>& param, std::string_view label) const {
    param = GetParam<T>(label);
  }

  /// Gives their parameters to all members of an object that ask for one. T says which members these are.
  template <class T> void ReflectToLookups(T& object) const;
  template <class T> void ReflectToLookupsMultiple(const std::vector<T*>& objects) const;
};

/// Tells of what packs give to the members of objects, and of what they do not have.
namespace ParameterPackLookupHelper {

/// Each one at once.
void SetLog(bool log);
/// All between Begin and End together; that is how it begins.
void SetGroupLog(bool log);
void BeginGroupLog();
void EndGroupLog();

void ReflectToLookupsMultiple(const ParameterPack& pack, const engine::Type& type,
                              const std::vector<engine::Value>& objects);
template <class T> void ReflectToLookupsMultiple(const ParameterPack& pack, const std::vector<T*>& objects) {
  ReflectToLookupsMultiple(pack, engine::TypeOf<T>(), {objects.begin(), objects.end()});
}

}  // namespace ParameterPackLookupHelper

template <class T> void ParameterPack::ReflectToLookups(T& object) const {
  ReflectToLookupsMultiple<T>({&object});
}
template <class T> void ParameterPack::ReflectToLookupsMultiple(const std::vector<T*>& objects) const {
  ParameterPackLookupHelper::ReflectToLookupsMultiple(*this, objects);
}

}  // namespace ElbrinExtra::Idle
