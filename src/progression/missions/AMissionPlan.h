#pragma once
#include "app/assets/AssetSelector.h"
#include "app/life/LifeCycle.h"
#include "engine/content/Asset.h"
#include "model/values/ReflectionTarget.h"
#include "progression/missions/MissionReward.h"
#include "ui/framework/IValueTrigger.h"

class MissionManager;
namespace engine {
class Sprite;
class SpriteSet;
}  // namespace engine

/// A task as designers write it: what is measured, how much of it is asked for, and what it pays. Conditions
/// can wait until it was done.
class AMissionPlan : public engine::Asset,
                     public Corvane::IDataPersistent,
                     public IValueTrigger,
                     public Corvane::IRedata {
  DESCRIBED(AMissionPlan, engine::Asset, IValueTrigger)

 public:
  /// A value for the description.
  struct DescExtra {
    DESCRIBED(DescExtra)
    ElbrinExtra::DataArchitecture::ReflectionTarget target;
    std::string Desc() const;
  };

  /// None yet.
  struct UEvents {
    DESCRIBED(UEvents)
  };

  // ---- authored
  std::string id;  // its name in the save
  std::string analyticsName;
  engine::Ref<engine::Sprite> icon;
  std::string textSpriteAssetKey;
  AssetSelector textSpriteAssetSelector;
  std::shared_ptr<MissionReward> reward = engine::Make<MissionReward>();
  std::string description;  // with {targetValue} and the like
  std::string localeKey;    // of its translation, with {0} for the first of those, and so on
  DescExtra extraDesc1, extraDesc2;
  UEvents events;

  MissionManager* Manager() const { return manager_; }
  const std::string& ID() const { return id; }
  MissionReward& Reward() const { return *reward; }
  /// How often it was claimed.
  std::int32_t FinishedCount() const { return finishedCount_; }
  void OnFinishedOnce();
  /// In the player's language, with the names of the places still in it.
  std::string Description() const { return ProcessDescription(description, localeKey); }
  static std::string ProcessDescription(const std::string& desc, const std::string& locale);
  std::string ExtraDesc1() const { return extraDesc1.Desc(); }
  std::string ExtraDesc2() const { return extraDesc2.Desc(); }
  /// Has the pictures in its texts; null without one.
  engine::SpriteSet* TextSpriteAsset() const;

  /// The class of its missions.
  virtual const engine::Type& MissionType() const = 0;
  void AddMission();  // for those who try the game out
  /// It would be done as soon as it is there.
  virtual bool IsInstantlyCompletable() const { return false; }

  virtual void Wakeup(MissionManager* manager);
  virtual void Begin() {}
  virtual void Shutdown() {}
  void BeforeRedata() override {}
  void RedataReset() override { finishedCount_ = 0; }
  void AfterRedata() override {}
  std::string Key() const override { return id; }
  void SavePersistentData(Corvane::PersistentData& data) override;
  void LoadPersistentData(Corvane::PersistentData& data) override;

  std::vector<std::string> CategoryNames() const override { return {"FinishedCount"}; }
  double GetCategoryValue(int category) const override { return category == 0 ? finishedCount_ : 0; }

 private:
  MissionManager* manager_ = nullptr;  // an asset, which lives as long as this one
  std::int32_t finishedCount_ = 0;
};
