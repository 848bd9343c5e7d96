#include "utility/runtime/SingletonCoroutineRunner.h"

#include "engine/reflect/Describe.h"

DESCRIBE(SingletonCoroutineRunner) {}

void SingletonCoroutineRunner::OnNewSingletonInstance() {
  engine::Scenes::Current().KeepAcrossLoads(&Owner());
}
