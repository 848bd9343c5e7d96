#include "factory/machines/works/SpawnBoard.h"

#include <glm/common.hpp>

#include "factory/logistics/IPackage.h"
#include "factory/machines/IMachineIO.h"
#include "factory/machines/works/LogMeasure.h"

IPackage* SpawnBoard(IMachineIO& machine, const engine::SceneObject& log, BoardMeasure boards, float progress,
                     bool isBelow) {
  IPackage* board = machine.SpawnOutputPackage();
  if (!board) return nullptr;
  const float half = boards.thickness / static_cast<float>(boards.count) / 2;
  const float cut = boards.thickness * glm::mix(0.5f, -0.5f, progress) + LogMeasure(0.1f);
  board->Transform().SetParent(log.Parent());
  board->Transform().SetPose(log.Position() + log.Up() * (cut + (isBelow ? -half : half)), log.Rotation());
  return board;
}
