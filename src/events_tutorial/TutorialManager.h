#pragma once
#include <memory>
#include <vector>

#include "app/life/AUniversalManager.h"

class TutorialStep : public engine::Object {
 public:
  virtual bool IsCompleted() const { return false; }
};

/// Shows a new player how the game goes. It has no steps yet.
class TutorialManager : public AUniversalManager {
 public:
  std::vector<std::shared_ptr<TutorialStep>> steps;

  std::string Key() const override { return "TutorialManager"; }
  virtual bool IsShowing() const { return false; }
};
