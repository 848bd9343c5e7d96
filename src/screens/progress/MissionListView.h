#pragma once
#include <vector>

#include "engine/scene/Component.h"
#include "ui/framework/IDataProvider.h"

class MissionManager;
class MissionView;

/// Shows the missions of the current world, each in a row of its own, for as long as it is enabled.
class MissionListView : public engine::Component, public Corvane::IDataProvider {
  DESCRIBED(MissionListView, engine::Component, Corvane::IDataProvider)

 public:
  std::int32_t forceCount = -1;  // from 1 on: it keeps so many rows, however many missions there are
  engine::Ref<engine::SceneObject> content, rowTemplate;

  MissionManager* Manager() const { return manager_.Get(); }
  /// Those without a mission are hidden.
  const std::vector<engine::Ref<MissionView>>& Views() const { return views_; }
  bool HasMission() const;

  void ResetManager();
  void SetManager(MissionManager* manager);
  void RefreshViews();
  void ClearViews();

  const engine::Type* GetDataType() const override { return engine::See(*this).type; }
  engine::Value GetData() const override { return this; }
  void OnWake() override { ClearViews(); }
  void OnEnable() override;
  void OnDisable() override;

 private:
  engine::Ref<MissionManager> manager_;
  std::vector<engine::Ref<MissionView>> views_;
};
