#pragma once
#include <cstdint>

/// 32 flags. Their numbers start again at 0 behind 31.
struct BitState {
  std::uint32_t states = 0;

  constexpr bool IsSet(int bit) const { return (states & Mask(bit)) != 0; }
  constexpr void Set(int bit) { states |= Mask(bit); }
  constexpr void Clear(int bit) { states &= ~Mask(bit); }
  constexpr void Clear() { states = 0; }

 private:
  static constexpr std::uint32_t Mask(int bit) { return 1u << (static_cast<unsigned>(bit) & 31); }
};
