#include "utility/runtime/FieldFinder.h"

#include "utility/runtime/MemberLists.h"

namespace ElbrinExtra {

DESCRIBE(FieldFinder) { type.Field<&FieldFinder::fieldName>("fieldName"); }

engine::Object* FieldFinder::FindIn(engine::Object* object, const engine::Type& declared,
                                    const engine::Type& wanted) const {
  using namespace ReflectionUtils;
  if (!object) return nullptr;
  for (const engine::Accessor& field : GetAllFields_Cached(&declared, CommonFlags, true)) {
    if (field->name == fieldName && field->ValueType()->Is(wanted)) return field.Get(object).AsObject();
  }
  return nullptr;
}

}  // namespace ElbrinExtra
