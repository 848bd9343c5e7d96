#pragma once
#include <memory>
#include <optional>

#include "engine/reflect/Type.h"
#include "utility/runtime/IUpdatee.h"
#include "utility/runtime/ObjectExtensions.h"

class Construction;
class ConstructionPlatform;
class ConstructionSiteVisual;
class ConstructionTrain;
class ConstructionView;

/// Where a building is made. A copy of it rides away with what is finished.
class ConstructionSlot : public engine::Component, public ElbrinExtra::IUpdatee {
  DESCRIBED(ConstructionSlot, engine::Component)

 public:
  engine::Ref<engine::SceneObject> constructionRoot;
  engine::Ref<engine::SceneObject> porterRoot;  // somebody who stands beside the building

  ::ConstructionView* ConstructionView() const { return view_.Get(); }
  std::shared_ptr<::Construction> Construction() const;  // null without one
  ConstructionPlatform* Platform() const;
  ConstructionTrain* ConnectedTrain() const { return train_.Get(); }

  /// Nothing happens when it is there already.
  void TrySetConstruction(const std::shared_ptr<::Construction>& construction);
  void SetConstruction(const std::shared_ptr<::Construction>& construction);
  void Reposition(const ConstructionSiteVisual& visual);
  /// From now on it rides with the train.
  void Connect(ConstructionTrain& train);
  /// Puts him where the building does not hide him.
  void RepositionPorter();

  void DoUpdate(float dt, ElbrinExtra::UpdateType updateType, bool realtime) override;
  void OnEnable() override;
  void OnDisable() override;

 private:
  glm::vec3 CalculateConnectorOffset() const;

  engine::Ref<::ConstructionView> view_;
  engine::Ref<ConstructionTrain> train_;
  std::optional<glm::vec3> porterPosition_;
  mutable engine::Ref<ConstructionPlatform> platform_;
};
