#include "utility/core/TaggedObject.h"

#include <stdexcept>

namespace ElbrinExtra {

int TaggedObject::CompareTo(const TaggedObject* obj) const {
  return tag.value().compare(obj && obj->tag ? *obj->tag : *tag);
}

int Comparable::CompareTo(const Comparable& other) const {
  if (!compare_) throw std::invalid_argument("Nothing to compare with");
  return compare_(value_, other.value_);
}

int EnumTaggedObject::CompareTo(const EnumTaggedObject* obj) const {
  const Comparable own = tagValue();
  const Comparable other = obj ? obj->tagValue() : Comparable();
  return own.CompareTo(other.HasValue() ? other : own);
}

}  // namespace ElbrinExtra
