#include "model/idle/SerializedTraversal.h"

#include "engine/reflect/Describe.h"
#include "model/idle/Parameters.h"
#include "ui/framework/ScriptableTraversal.h"

namespace Corvane {

DESCRIBE(SerializedTraversal) {
  type.Field<&SerializedTraversal::target>("target");
  type.Field<&SerializedTraversal::descendants>("descendants");
  type.Method<&SerializedTraversal::Find>("Find");
}

void SerializedTraversal::Find() {
  descendants.clear();
  if (!target) return;
  ScriptableTraversal<Idle::Parameters>(*target).Traverse(
      [this](Idle::Parameters* found) { descendants.emplace_back(found); });
}

}  // namespace Corvane
