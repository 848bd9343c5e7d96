#pragma once
#include "app/life/WorldSub.h"
#include "engine/reflect/Type.h"
#include "factory/logistics/IPackage.h"

class ProgressPackageData;

class APackage : public WorldSub, public IPackage {
  DESCRIBED(APackage, engine::Component)

 public:
  glm::vec3 size{1};
  float volumeCost = 1;
  float niceSortingPriority = 0;  // tidy piles have the higher ones on top

  glm::vec3 Size() const override { return size; }
  float VolumeCost() const override { return volumeCost; }
  virtual float NiceSortingPriority() const { return niceSortingPriority; }
  std::shared_ptr<IPackageData> Data() const override { return data_; }
  engine::SceneObject& Transform() const override { return Owner(); }
  void Setup(std::shared_ptr<IPackageData> record) override;
  void SeparateData() override { data_ = nullptr; }
  void DoDestroy() override;

 private:
  std::shared_ptr<IPackageData> data_;
};

/// Follows the progress of its record.
class AProgressPackage : public APackage {
  DESCRIBED(AProgressPackage, APackage)

 public:
  float Progress() const;
  void SetProgress(float progress);
  void Setup(std::shared_ptr<IPackageData> record) override;

 protected:
  virtual void ResetVisual() {}
  virtual void UpdateVisual() {}

 private:
  void OnProgressChanged() { UpdateVisual(); }
  std::shared_ptr<ProgressPackageData> progress_;
};

// The kinds of goods. Each is a class, so that records can name it.
class Log : public APackage {
  DESCRIBED(Log, APackage)
};
class HalfCutLog : public APackage {
  DESCRIBED(HalfCutLog, APackage)
};
class SquareLog : public APackage {
  DESCRIBED(SquareLog, APackage)
};
class Board : public APackage {
  DESCRIBED(Board, APackage)
};
class SandedBoard : public APackage {
  DESCRIBED(SandedBoard, APackage)
};
