#include "utility/objects/CollisionIgnorer.h"

#include "engine/reflect/Describe.h"

namespace ElbrinExtra {

DESCRIBE(CollisionIgnorer) {
  type.Field<&CollisionIgnorer::colliders1>("colliders1");
  type.Field<&CollisionIgnorer::colliders2>("colliders2");
  type.Field<&CollisionIgnorer::ignoreOnAwake>("ignoreOnAwake");
  type.Method<&CollisionIgnorer::ToggleIgnore>("ToggleIgnore");
  type.Method<&CollisionIgnorer::SetIgnore>("SetIgnore");
  type.Method<&CollisionIgnorer::SetAllow>("SetAllow");
}

void CollisionIgnorer::ToggleIgnore(bool b) {
  for (const auto& one : colliders1) {
    for (const auto& other : colliders2) {
      if (one && other) one->SetIgnores(*other, b);
    }
  }
}

void CollisionIgnorer::OnWake() {
  if (!ignoreOnAwake.IsNone()) ToggleIgnore(ignoreOnAwake.IsTrue());
}

}  // namespace ElbrinExtra
