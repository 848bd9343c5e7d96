#pragma once
#include "engine/base/BigInteger.h"
#include "model/values/EventedValue.h"

namespace ElbrinExtra::DataArchitecture {
using EventedBigInt = EventedValueOf<engine::BigInteger>;
}
