/*
 * Registers PackageStatistics for reflection, without any fields of its own.
 */
#include "factory/logistics/PackageStatistics.h"

#include "engine/reflect/Describe.h"

DESCRIBE(PackageStatistics) {}
