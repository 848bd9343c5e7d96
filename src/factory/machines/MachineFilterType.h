#pragma once
#include <cstdint>

#include "engine/reflect/Type.h"

/// What a machine is for.
enum class MachineFilterType : std::int32_t {
  InGroup = 1,
  InChain = 2,
  PreProcess = 4,  // peels
  Process = 8,
  Bundle = 16
};
DESCRIBED_FLAGS(MachineFilterType, InGroup, InChain, PreProcess, Process, Bundle)

constexpr MachineFilterType operator|(MachineFilterType a, MachineFilterType b) {
  return static_cast<MachineFilterType>(static_cast<std::int32_t>(a) | static_cast<std::int32_t>(b));
}

namespace MachineFilterTypeExt {

/// Whether they have anything in common.
constexpr bool Contains(MachineFilterType value, MachineFilterType flag) {
  return (static_cast<std::int32_t>(value) & static_cast<std::int32_t>(flag)) != 0;
}
/// -1, or anything that says something.
constexpr bool IsAll(MachineFilterType value) {
  using enum MachineFilterType;
  return static_cast<std::int32_t>(value) == -1 ||
         Contains(value, InGroup | InChain | PreProcess | Process | Bundle);
}

}  // namespace MachineFilterTypeExt
