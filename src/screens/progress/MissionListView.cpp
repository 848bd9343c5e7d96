#include "screens/progress/MissionListView.h"

#include "app/world/Universe.h"
#include "app/world/World.h"
#include "engine/content/Instantiate.h"
#include "engine/reflect/Describe.h"
#include "progression/missions/MissionManager.h"
#include "screens/progress/MissionView.h"

using Corvane::Idle::Universe;

DESCRIBE(MissionListView) {
  type.Field<&MissionListView::forceCount>("forceCount");
  type.Field<&MissionListView::content>("content");
  type.Field<&MissionListView::rowTemplate>("template");
  type.Property<&MissionListView::HasMission>("HasMission");
}

bool MissionListView::HasMission() const { return manager_ && !manager_->Missions().empty(); }

void MissionListView::OnEnable() {
  if (Universe* universe = Universe::Instance()) {
    universe->OnWorldSwitched.Set<&MissionListView::ResetManager>(this);
  }
  ResetManager();
}
void MissionListView::OnDisable() {
  SetManager(nullptr);
  ClearViews();
  if (Universe* universe = Universe::Instance()) {
    universe->OnWorldSwitched.Remove<&MissionListView::ResetManager>(this);
  }
}

void MissionListView::ResetManager() {
  const auto* world = Universe::CurrentWorld();
  SetManager(world ? world->MissionManager() : nullptr);
}

void MissionListView::SetManager(MissionManager* manager) {
  if (manager_) manager_->OnMissionListChanged.Remove<&MissionListView::RefreshViews>(this);
  manager_ = manager;
  if (!manager) return;
  manager->OnMissionListChanged.Set<&MissionListView::RefreshViews>(this);
  RefreshViews();
}

void MissionListView::RefreshViews() {
  const MissionManager::List missions = manager_->Missions();
  const std::size_t count = forceCount >= 1 ? static_cast<std::size_t>(forceCount) : missions.size();
  while (views_.size() < count) {
    views_.emplace_back(engine::Instantiate(*rowTemplate, content.Get())->Get<MissionView>());
  }
  for (std::size_t i = 0; i < views_.size(); ++i) {
    MissionView& view = *views_[i];
    const auto mission = i < missions.size() ? missions[i] : nullptr;
    view.Owner().SetActive(mission != nullptr);
    if ((view.Data() ? view.Data()->Mission() : nullptr) == mission) continue;
    if (view.Data()) view.TearDown();
    view.Setup(mission ? engine::Value(engine::Make<MissionViewData>(mission)) : engine::Value());
  }
  TriggerChanged(-1);
}

void MissionListView::ClearViews() {
  for (const auto& view : std::exchange(views_, {})) {
    if (view) view->TearDown();
  }
  if (!content) return;
  for (engine::SceneObject* row : std::vector(content->Children())) Destroy(row);
}
