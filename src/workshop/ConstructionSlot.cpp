#include "workshop/ConstructionSlot.h"

#include "app/view/WorldCam.h"
#include "app/world/WorldVisual.h"
#include "engine/base/Bounds.h"
#include "engine/content/Instantiate.h"
#include "engine/reflect/Describe.h"
#include "engine/render/Camera.h"
#include "engine/render/MeshRenderer.h"
#include "utility/runtime/Updater.h"
#include "workshop/Blueprint.h"
#include "workshop/Construction.h"
#include "workshop/ConstructionPlatform.h"
#include "workshop/ConstructionSiteVisual.h"
#include "workshop/ConstructionTrain.h"
#include "workshop/ConstructionView.h"

using namespace ElbrinExtra::ObjectExtensions;

DESCRIBE(ConstructionSlot) {
  type.Field<&ConstructionSlot::constructionRoot>("constructionRoot");
  type.Field<&ConstructionSlot::porterRoot>("porterRoot");
}

ConstructionPlatform* ConstructionSlot::Platform() const { return AutoGetAndCache(this, platform_, true); }
std::shared_ptr<Construction> ConstructionSlot::Construction() const {
  return view_ ? view_->Construction() : nullptr;
}

// ---- what stands on it

void ConstructionSlot::TrySetConstruction(const std::shared_ptr<::Construction>& construction) {
  if (construction ? Construction() != construction : view_ != nullptr) SetConstruction(construction);
}

void ConstructionSlot::SetConstruction(const std::shared_ptr<::Construction>& construction) {
  if (view_) engine::Destroy(&view_->Owner());
  ClearChildren(*constructionRoot, /*immediate=*/true);
  // The wagon comes with the order: the one before has left with its house.
  if (Platform()) Platform()->Owner().SetActive(construction != nullptr);
  if (porterRoot) porterRoot->SetActive(construction != nullptr);
  const auto* original =
      construction && construction->Blueprint() ? construction->Blueprint()->ConstructionVisual() : nullptr;
  if (!original) return;
  // It knows what it shows before it wakes: only those work on it who have to.
  engine::SceneObject* object = engine::InstantiateAsleep(original->Owner(), constructionRoot.Get());
  ResetToIdentity(*object, /*withScale=*/true);
  view_ = object->Get<::ConstructionView>();
  view_->SetConstruction(construction);
  object->SetActive(true);
  RepositionPorter();
}

void ConstructionSlot::Reposition(const ConstructionSiteVisual& visual) {
  const engine::SceneObject* place = visual.ConstructionLocator();
  if (place) Owner().SetPose(place->Position(), place->Rotation());
}

// ---- on its way

void ConstructionSlot::Connect(ConstructionTrain& train) {
  train_ = &train;
  if (train.connector && Platform()) Platform()->trainConnector->SetPosition(train.connector->Position());
}

void ConstructionSlot::DoUpdate(float /*dt*/, ElbrinExtra::UpdateType /*updateType*/, bool /*realtime*/) {
  if (!train_ || !train_->connector || !Platform()) return;
  const glm::vec3 offset = Owner().Position() - Platform()->trainConnector->Position();
  Owner().SetPosition(train_->connector->Position() + offset);
}

void ConstructionSlot::OnEnable() { ElbrinExtra::Updater::Register(engine::Ref<IUpdatee>(this)); }
void ConstructionSlot::OnDisable() { ElbrinExtra::Updater::Unregister(engine::Ref<IUpdatee>(this)); }

// ---- who stands beside it

void ConstructionSlot::RepositionPorter() {
  if (!porterRoot) return;
  if (!porterPosition_) porterPosition_ = porterRoot->Position();
  porterRoot->SetPosition(*porterPosition_ + CalculateConnectorOffset() * 0.5f);
}

/// How far one has to go from the coupling until the building no longer hides him.
glm::vec3 ConstructionSlot::CalculateConnectorOffset() const {
  constexpr float kStep = 0.4f, kShrunk = 0.85f, kFarthest = 40;
  const WorldVisual* world = Owner().GetInParents<WorldVisual>(true);
  const engine::Camera* camera = world ? world->ActiveCamera() : nullptr;
  const auto renderers = view_->Owner().GetAllInChildren<engine::MeshRenderer>(true);
  if (!camera || !Platform() || renderers.empty()) return glm::vec3(0);
  engine::Bounds bounds = renderers.front()->WorldBounds();
  for (const auto* one : renderers) bounds.Include(one->WorldBounds());
  bounds.size *= kShrunk;

  const engine::SceneObject& connector = *Platform()->trainConnector;
  const glm::vec3 look = camera->Owner().Forward();
  const auto isHidden = [&](glm::vec3 point) {
    const glm::vec3 a = (bounds.Min() - point) / look, b = (bounds.Max() - point) / look;
    const glm::vec3 in = glm::min(a, b), out = glm::max(a, b);
    return std::max({in.x, in.y, in.z}) <= std::min({out.x, out.y, out.z});
  };
  float distance = 0;
  while (distance < kFarthest && isHidden(connector.Position() + connector.Forward() * distance)) {
    distance += kStep;
  }
  return connector.Forward() * distance;
}
