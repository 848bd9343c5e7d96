#include "factory/machines/works/SquareMillingWorker.h"

#include "engine/reflect/Describe.h"

DESCRIBE(SquareMillingWorker) {}
