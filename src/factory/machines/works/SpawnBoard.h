#pragma once
#include <cstdint>

class IMachineIO;
class IPackage;
namespace engine {
class SceneObject;
}

/// How boards lie in a log.
struct BoardMeasure {
  float thickness;  // of all of them
  std::int32_t count;
};

/// What a saw has just cut off a log, where it was: above the cut, or below it with `isBelow`. Null for goods
/// that nobody can show.
IPackage* SpawnBoard(IMachineIO& machine, const engine::SceneObject& log, BoardMeasure boards, float progress,
                     bool isBelow);
