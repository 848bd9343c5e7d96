/*
 * Passes each stage on to the listed sets in their order: Setup, then activation in Begin, and
 * TearDown at the end.
 */
#include "model/idle/ParameterManager.h"

#include "engine/reflect/Describe.h"

namespace Corvane::Idle {

DESCRIBE(ParameterManager) { type.Field<&ParameterManager::parameters>("parameters"); }

void ParameterManager::Setup() {
  for (const auto& set : parameters) set->Setup();
}
void ParameterManager::Begin() {
  for (const auto& set : parameters) set->Activate(true);
}
void ParameterManager::TearDown() {
  for (const auto& set : parameters) set->TearDown();
}

}  // namespace Corvane::Idle
