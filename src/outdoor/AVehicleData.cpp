#include "outdoor/AVehicleData.h"

#include "outdoor/AVehicleGroupData.h"

float AVehicleData::Capacity() const { return groupData_ ? groupData_->Capacity() : 0; }
