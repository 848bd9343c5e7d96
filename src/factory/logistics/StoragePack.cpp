#include "factory/logistics/StoragePack.h"

#include "engine/reflect/Describe.h"
#include "factory/logistics/AStorage.h"

DESCRIBE(StoragePack) { type.Field<&StoragePack::storages>("storages"); }
