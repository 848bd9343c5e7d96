#pragma once
#include <cstdint>

#include "engine/reflect/Type.h"

/// The routes of vehicles.
enum class NodeTargetType : std::int32_t {
  None = 0,
  ForestTrucks = 10,
  RawToProcess = 100,
  ProcessToStorage = 110,
  StorageToMachine = 120,
  RawToMachine = 200,
  MachineToStorage = 400,
  Selling = 1000,
  SellToConstruction = 2000,
  Test = 999999
};
DESCRIBED_ENUM(NodeTargetType, None, ForestTrucks, RawToProcess, ProcessToStorage, StorageToMachine,
               RawToMachine, MachineToStorage, Selling, SellToConstruction, Test)
