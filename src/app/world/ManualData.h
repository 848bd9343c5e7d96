#pragma once
#include <string>
#include <vector>

#include "app/life/WorldSub.h"
#include "engine/content/Asset.h"

// For what stands in a scene without a manager that gives it its model.

/// Gives a transporter, a storage, a machine, a group or chain of machines or a group of vehicles its data,
/// once.
class ManualDataSetup : public WorldSub {
  DESCRIBED(ManualDataSetup, engine::Component)

 public:
  engine::Ref<engine::Object> view, data;
  std::string dataType;  // without data, a new asset of that class

  void TrySetup();
  void TryRemoveInstanced();

  void OnWorldInit() override;
  void OnEnable() override { TrySetup(); }
  void OnDestroy() override { TryRemoveInstanced(); }

 private:
  engine::Object* MakeData();

  bool hasSetup_ = false;
  std::vector<engine::Ref<engine::Asset>> instancedDatas_;
};

/// Wakes a model that no world has, once.
class ManualDataWakeup : public engine::Component {
  DESCRIBED(ManualDataWakeup, engine::Component)

 public:
  engine::Ref<engine::Asset> data;
  engine::Ref<Corvane::Idle::World> world;

  void TrySetup();
  void OnEnable() override { TrySetup(); }

 private:
  bool hasSetup_ = false;
};
