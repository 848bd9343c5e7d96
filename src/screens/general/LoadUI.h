#pragma once
#include <memory>

#include "app/world/UniverseController.h"
#include "ui/framework/IDataProvider.h"

namespace ElbrinExtra::TimeManager {
struct TimeEntry;
}

/// Covers the screen while there is nothing to see: until the first world is there, and while a new factory
/// is built. It outlives the scene that it comes with. Behind the first screen the game runs faster, so what
/// moves on it goes by real time.
class LoadUI : public ElbrinExtra::SingletonMono<LoadUI>, public Corvane::IDataProvider {
  DESCRIBED(LoadUI, engine::Component, Corvane::IDataProvider)

 public:
  engine::Ref<engine::SceneObject> main, prestige;  // the two screens, each with a CanvasGroup

  void Show();
  void Hide();
  void ShowPrestige();
  void HidePrestige();
  bool IsCovering() const { return main->ActiveSelf() || prestige->ActiveSelf(); }

  /// How far the start has come, from 0 to 1. It follows what it is set to in small steps.
  float Progress() const { return progress_; }
  void SetProgress(float progress) { reached_ = progress; }

  const engine::Type* GetDataType() const override { return &TypeObject(); }
  engine::Value GetData() const override { return this; }

  void OnNewSingletonInstance() override;
  void OnWake() override;
  void OnEnable() override;
  void OnFrame() override;
  void OnDestroy() override { Hurry(false); }

 private:
  void OnUniverse(UniverseController&, UniverseController::Moment moment);
  void Hurry(bool on);
  void Cover(engine::SceneObject& screen, engine::RoutineHandle& fade);
  void Uncover(engine::SceneObject& screen, engine::RoutineHandle& fade, float delay = 0);
  engine::Routine Fade(engine::Ref<engine::SceneObject> screen, float delay);

  float progress_ = 0, reached_ = 0;
  std::shared_ptr<ElbrinExtra::TimeManager::TimeEntry> hurry_;
  engine::RoutineHandle mainFade_, prestigeFade_;
};
