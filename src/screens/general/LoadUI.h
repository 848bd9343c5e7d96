#pragma once
#include "app/world/UniverseController.h"
#include "ui/framework/IDataProvider.h"

/// Covers the screen while there is nothing to see: until the first world is there, and while a new factory
/// is built. It outlives the scene that it comes with.
class LoadUI : public ElbrinExtra::SingletonMono<LoadUI>, public Corvane::IDataProvider {
  DESCRIBED(LoadUI, engine::Component, Corvane::IDataProvider)

 public:
  engine::Ref<engine::SceneObject> main, prestige;  // the two screens

  void Show() { main->SetActive(true); }
  void Hide() { main->SetActive(false); }
  void ShowPrestige() { prestige->SetActive(true); }
  void HidePrestige() { prestige->SetActive(false); }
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

 private:
  void OnUniverse(UniverseController&, UniverseController::Moment moment);

  float progress_ = 0, reached_ = 0;
};
