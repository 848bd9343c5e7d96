#include "screens/outdoor/ForestListView.h"

#include "app/world/Universe.h"
#include "outdoor/ForestData.h"

DESCRIBE(ForestListView) {}

void ForestListView::OnEnable() {
  if (auto* world = Corvane::Idle::Universe::CurrentWorld()) Setup(engine::Make<ForestListData>(*world));
}

void ForestListView::Setup(const engine::Value& data) {
  Listen(false);
  LifeCycleView::Setup(data);
  Listen(true);
  MarkForests();
  TriggerChanged(FlagAll);
}

void ForestListView::TearDown() {
  LifeCycleView::TearDown();
  Listen(false);
}

void ForestListView::Listen(bool listen) {
  if (!Data()) return;
  for (const auto& forest : Data()->ForestViewDatas()) {
    auto& changed = forest->Data()->IsActive.OnValueChanged;
    if (listen) {
      changed.Add<&ForestListView::MarkForests>(this);
    } else {
      changed.Remove<&ForestListView::MarkForests>(this);
    }
  }
}

/// They are bought in their order.
void ForestListView::MarkForests() {
  bool previousUnlocked = true;
  for (const auto& forest : Data()->ForestViewDatas()) {
    forest->SetPreviousForestUnlocked(previousUnlocked);
    previousUnlocked = forest->Data()->IsActive.Value();
  }
}
