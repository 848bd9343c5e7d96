#include "factory/logistics/QuickStackStorage.h"

#include "engine/reflect/Describe.h"

DESCRIBE(QuickStackStorage) {}
