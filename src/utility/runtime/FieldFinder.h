#pragma once
#include <string>

#include "engine/reflect/Describe.h"

namespace ElbrinExtra {

/// A field of some object, named in authored data.
struct FieldFinder {
  DESCRIBED(FieldFinder)

  std::string fieldName;
  bool IsValid() const { return !fieldName.empty(); }

 protected:
  engine::Object* FindIn(engine::Object* object, const engine::Type& declared,
                         const engine::Type& wanted) const;
};

/// The same for a C that holds a reference to an F:
///
///   FieldFinderOf<IndoorManager, StackStorageGroupData> indoorDataFinder;
template <class C, class F> struct FieldFinderOf : FieldFinder {
  DESCRIBED_TEMPLATE(FieldFinderOf, FieldFinder) {}

  /// Null for an unknown name, a field that holds something else, and an empty one.
  F* Find(C* object) const {
    return dynamic_cast<F*>(FindIn(object, engine::TypeOf<C>(), engine::TypeOf<F>()));
  }
};

}  // namespace ElbrinExtra
