#include "app/world/FactoryVariant.h"

#include "app/world/World.h"
#include "engine/reflect/Describe.h"

DESCRIBE(FactoryVariant) { type.Property<&FactoryVariant::Variant>("Variant"); }

std::int32_t FactoryVariant::Variant() const { return WorldData() ? WorldData()->PrestigeIndex() : 0; }
