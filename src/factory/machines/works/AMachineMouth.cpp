#include "factory/machines/works/AMachineMouth.h"

#include "engine/reflect/Describe.h"

DESCRIBE(AMachineMouth) {}
