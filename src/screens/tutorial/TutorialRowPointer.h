#pragma once
#include <string>

#include "model/idle/Upgradable.h"
#include "ui/framework/SubViewList.h"
#include "utility/placing/RectTransformFollower.h"

/// Finds the row of a list that sells one upgradable, brings it into view, and has a follower lie over its
/// button, for as long as the follower is active.
class TutorialRowPointer : public engine::Component {
  DESCRIBED(TutorialRowPointer, engine::Component)

 public:
  engine::Ref<Corvane::SubViewList> list;
  engine::Ref<Corvane::Idle::Upgradable> sells;
  std::string button = "Buy";  // its name in the row
  engine::Ref<ElbrinExtra::RectTransformFollower> follower;

  void OnFrame() override;
  void OnDisable() override { follower->SetTarget(nullptr); }

 private:
  const engine::SceneObject* FindRow() const;
};
