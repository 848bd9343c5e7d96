#include "motion/components/WorkerTool.h"

#include "engine/reflect/Describe.h"

DESCRIBE(WorkerTool) {
  type.Field<&WorkerTool::type>("type");
  type.Field<&WorkerTool::hand>("hand");
}
