#pragma once
#include <functional>
#include <memory>
#include <set>
#include <string>
#include <vector>

#include "engine/content/IChecked.h"
#include "engine/object/Event.h"
#include "engine/reflect/Type.h"
#include "engine/scene/Component.h"

namespace engine {
class SceneLoad;
}
namespace Corvane {
class PopupController;
class Store;
class TimeController;
namespace Idle {
class World;
}
}  // namespace Corvane

class LauncherPre;

/// Lets the player in: it brings the time, the services and the first assets, and opens the scene of the game
/// once all that this game needs is there.
class Launcher : public engine::Component, public engine::IChecked {
  DESCRIBED(Launcher, engine::Component)

 public:
  enum class LoadingFlag : std::int32_t {
    Bootstrapped = 1,
    TimeSynced = 2,
    SplitTestsReady = 4,
    StoreReady = 8,
    TimeSyncedGrace = 16,  // somebody was asked for the time; without an answer the device's clock counts
    Gdpr = 32,
    ATT = 64,
    ClientReady = 128,  // the news of events
    VersionCheck = 256,
    DefaultAssetsLoaded = 512,
    All = 671,
    NoServerTime = 669
  };
  friend DESCRIBED_FLAGS(LoadingFlag, Bootstrapped, TimeSynced, SplitTestsReady, StoreReady, TimeSyncedGrace,
                         Gdpr, ATT, ClientReady, VersionCheck, DefaultAssetsLoaded, All, NoServerTime);

  struct LoadingState {
    LoadingFlag Required{}, Current{};

    bool Require(LoadingFlag flag) const { return Has(Required, flag); }
    bool Loaded(LoadingFlag flag) const { return Has(Current, flag); }
    /// Of what is required, everything is there.
    bool Allow() const;
    bool Update(LoadingFlag flag);
    /// How much of it is there, from 0 to 1.
    float Progress() const;

   private:
    static bool Has(LoadingFlag all, LoadingFlag flag);
  };

  /// What a player needs who has ever had so many machines. Who is far enough to gain by a wrong clock needs
  /// the true time.
  static LoadingFlag RequiredFlags(bool hasNetworkTime, int maxUnlocked, bool asksForTracking);

  engine::Ref<LauncherPre> pre;  // may be empty
  engine::Ref<Corvane::PopupController> popups;
  std::string gameScene;
  engine::Ref<Corvane::Idle::World> preloadWorld;  // comes with the groups; without any it does not
  std::vector<std::string> defaultAssetGroups;     // tags of the AssetManager

  const LoadingState& State() const { return loadingState_; }
  void UpdateLoadingState(LoadingFlag flag);
  void OnBootstrapped() { UpdateLoadingState(LoadingFlag::Bootstrapped); }
  void OnGdprAccepted(bool accepted);
  void OnAppTrackingRequested() { UpdateLoadingState(LoadingFlag::ATT); }
  // Any version may play.
  void CheckVersion() {}
  void AlertViolateBuildNumber() {}

  void OnStart() override;
  void Check(const engine::ContentCheck& check) const override;

 private:
  void ShowAppTrackingPopup();
  void LoadDefaultAssets();
  void OnAssetsPart();
  void LoadGameScene();
  void OnSplitTestsReady();
  void OnStoreStateChanged(Corvane::Store* store);
  void OnChinaStoreStateChanged(Corvane::Store* store);
  void OnTimeSyncChanged(Corvane::TimeController* time);
  static void TryResync();
  void BootClientLoop();
  void GetChinaEvent();
  void OnChinaEvent(bool isGood);
  void ShowConnectionPopup(std::function<void()> retry);
  void Retry();

  LoadingState loadingState_;
  std::shared_ptr<engine::SceneLoad> sceneLoadOperation_;
  std::set<std::string> pendingGroups_;
  int assetParts_ = 0;
  bool bootedClientLoop_ = false, gotChinaEvent_ = false;
  int retryGetEventCount_ = 0;
  std::vector<std::function<void()>> retries_;  // what the open ConnectionPopup is about
};
