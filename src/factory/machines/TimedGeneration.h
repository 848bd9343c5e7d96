#pragma once
#include <glm/vec3.hpp>
#include <vector>

#include "factory/machines/MachineGeneration.h"

/// Works that need nobody: a package moves through the machine, and each action on it takes its part of the
/// time, is paid, and gives one piece. What is left after the last of several actions is a piece as well.
class TimedGeneration : public MachineGeneration {
  DESCRIBED(TimedGeneration, MachineGeneration)

 public:
  glm::vec3 entrance{0, 1, -3}, exit{0, 1, 3};  // the way of a package

  void OnInitialize() override {}
  void OnUpdate(float deltaTime) override;
  void RevertPackages() override;
  void OnPackageInput(IPackage& package, std::int32_t requestId) override;
  void OnPackageOutput(std::int32_t requestId) override;

 private:
  std::int32_t PieceCount() const;
  void AskForInput();
  void Begin();
  bool MakePiece();
  void MoveInput();

  std::vector<IPackage*> inputs_;  // in the machine, the one at work in front
  IPackage* piece_ = nullptr;      // waits for room
  std::int32_t pieces_ = 0;        // pushed of the one at work
  float time_ = 0;                 // spent on the next piece
  bool isWaiting_ = false;         // for a package
};
