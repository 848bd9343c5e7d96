#include "factory/machines/works/AMachinePackageCarrier.h"

#include "engine/reflect/Describe.h"

DESCRIBE(AMachinePackageCarrier) {}
