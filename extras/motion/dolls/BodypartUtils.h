#pragma once
#include "motion/components/WorkerBodypart.h"

namespace ElbrinExtra::Doll {

// Dolls have the parts of workers.
using PartName = BodypartType;
using PartType = BodypartCategory;
using PartSide = BodypartSide;
namespace BodypartUtils = ::BodypartUtils;

}  // namespace ElbrinExtra::Doll
