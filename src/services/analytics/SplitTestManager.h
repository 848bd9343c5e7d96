#pragma once
#include <functional>
#include <memory>
#include <string>
#include <utility>
#include <vector>

#include "engine/content/Asset.h"
#include "services/persistence/IDataPersistent.h"
#include "ui/framework/PropertySelector.h"

class ISplittestRemoteConfig;

namespace Corvane {

class SplitTest;

/// The split tests of this edition, and which variants this player has.
class SplitTestManager : public engine::Asset, public IDataPersistent {
  DESCRIBED(SplitTestManager, engine::Asset)

 public:
  engine::Ref<SplitTest> starterPrice, conVsSim, starterTime, vipPrice, ticketsOffer, segmentationAndroid,
      segmentationIOS, noAds;

  /// That of the resource proxy; null without one.
  static SplitTestManager* Instance();

  /// `onComplete` comes once each test has its variant: as `remoteConfig` says, or else by chance.
  void Initialize(std::function<void()> onComplete, std::shared_ptr<ISplittestRemoteConfig> remoteConfig);
  bool Ready() const { return ready_; }
  const ISplittestRemoteConfig* RemoteConfig() const { return remoteConfig_.get(); }
  std::vector<SplitTest*> Tests() const;
  std::vector<SplitTest*> EnabledTests() const;
  /// Names and default variants of the tests that go on.
  std::vector<std::pair<std::string, std::string>> Defaults() const;
  SplitTest* StarterPrice() const { return starterPrice.Get(); }
  SplitTest* ConVsSim() const { return conVsSim.Get(); }
  SplitTest* StarterTime() const { return starterTime.Get(); }
  SplitTest* TicketsOffer() const { return ticketsOffer.Get(); }
  SplitTest* Segmentation() const { return segmentationAndroid.Get(); }

  /// Into the storage of all worlds, whose file is written when it is saved next.
  void Save();
  std::string Key() const override { return "split-tests"; }
  void SavePersistentData(PersistentData& data) override;
  void LoadPersistentData(PersistentData& data) override;

 private:
  void Begin();

  bool ready_ = false;
  std::shared_ptr<ISplittestRemoteConfig> remoteConfig_;
  std::function<void()> onComplete_;
};

/// Chooses a split test.
class SplitTestSelector : public PropertySelector<SplitTestManager, SplitTest> {
  DESCRIBED(SplitTestSelector, APropertySelector)

 public:
  SplitTest* Value() const override;
};

}  // namespace Corvane
