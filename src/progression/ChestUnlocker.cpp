#include "progression/ChestUnlocker.h"

#include "engine/reflect/Describe.h"
#include "progression/Chest.h"

DESCRIBE(ChestUnlocker) { type.Property<&ChestUnlocker::Chest>("Chest"); }

SecuredDouble ChestUnlocker::Cost() const { return chest_.UnlockCost(); }
void ChestUnlocker::OnSpent() { chest_.Claim(/*dontSetTimer=*/false); }
