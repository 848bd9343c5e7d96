#pragma once
#include <string>

#include "commerce/orders/Order.h"
#include "progression/AReward.h"
#include "progression/ChestRewardGenerator.h"
#include "ui/framework/TimePickers.h"
#include "utility/core/Ranges.h"

/// Cards and money that the player does not know before he opens it. After some hours the next one can be
/// taken; others were given to him, and lie in stock.
class Chest : public AReward, public Corvane::IDataPersistent {
  DESCRIBED(Chest, AReward)

 public:
  enum class Types : std::int32_t { Free, Golden, Biz, FakeGolden, MissionFree, MissionGolden, Ws };
  friend DESCRIBED_ENUM(Types, Free, Golden, Biz, FakeGolden, MissionFree, MissionGolden, Ws);

  // ---- authored
  std::string id;           // its name in the save
  std::string displayName;  // a key of the localized texts
  std::int32_t minCards = 1, maxCards = 3;
  std::int32_t unlockCost = 0;  // diamonds for the one that has come; 0: it takes a video
  Corvane::TimeSpanPicker waitingDuration = 8 * 3600.0, waitingDurationAdFree = 8 * 3600.0;
  SecuredDouble goldRewardDuration;  // seconds of income
  std::int32_t minCardValueSum = 0, maxCardValueSum = 8;
  std::vector<std::int32_t> cardValues;  // how many cards of one person
  Order::QuantityType bizPointQuantityType{};
  ElbrinExtra::RangeFloat bizPointRandomeRange;
  Types type{};

  Chest();
  ~Chest() override;
  Types Type() const { return type; }
  std::string DisplayName() const;
  std::int32_t UnlockCost() const { return unlockCost; }
  bool RequireGem() const { return unlockCost > 0; }
  bool SupportProductionManager() const { return type != Types::Biz; }
  virtual std::int32_t MinCards() const { return minCards; }
  virtual std::int32_t MaxCards() const { return maxCards; }
  std::int32_t MinCardValueSum() const { return minCardValueSum; }
  virtual std::int32_t MaxCardValueSum() const { return maxCardValueSum; }
  const std::vector<std::int32_t>& CardValues() const { return cardValues; }
  SecuredDouble GoldRewardDuration() const { return goldRewardDuration; }
  Order::QuantityType BizPointQuantityType() const { return bizPointQuantityType; }
  const ElbrinExtra::RangeFloat& BizPointRandomeRange() const { return bizPointRandomeRange; }

  // ---- when the next one comes, in trusted seconds; 0: it is here
  SecuredDouble NextRewardTime;
  virtual double WaitingDuration() const;
  virtual double RemainingTime() const;
  bool IsActive() const { return RemainingTime() <= 0; }
  virtual void ResetCountdown();
  /// After the clock was put right: a wait that began on one that was ahead would be longer by as much.
  void LimitCountdown();

  // ---- stock
  std::int32_t ChestNum() const { return chestNum_; }
  void AddUnopenedChest(std::int32_t amount);
  engine::Event<> OnChestNumChanged;

  // ---- opening. With `dontSetTimer` the next one comes no later for it.
  /// One that the player has earned at this moment.
  virtual void Claim(bool dontSetTimer);
  /// One from the stock.
  void ClaimOnce(bool dontSetTimer) { ClaimMultipleChests(1, dontSetTimer); }
  void ClaimMultipleChests(std::int32_t amount, bool dontSetTimer);
  bool IsOpening() const { return isOpening_; }
  bool DontSetTimer() const { return dontSetTimer_; }
  engine::Event<> OnClaimed;           // once for all that are claimed together
  engine::Event<> AllRewardsReceived;  // the last of them is open

  // ---- for those who open it
  /// Finds out what is in it, unless that is known.
  virtual void Setup();
  const ChestRewardList& ChestRewards() const { return rewards_; }
  /// That of the current world: events have rules of their own.
  ::ChestRewardGenerator& ChestRewardGenerator();
  virtual void Prepare();
  void InactivateChest();
  virtual void OnAllRewardsReceived() { AllRewardsReceived(); }
  /// Of those claimed together, so many are still closed. They count as stock in the save.
  std::int32_t ClosedInBatch() const { return closedInBatch_; }
  void AddToBatch(std::int32_t count) { closedInBatch_ += count; }
  void TakeFromBatch() { --closedInBatch_; }
  void ReturnBatch();

  // ---- tasks, for those that ask for some
  SecuredDouble CompletedTaskCount;
  void OnTaskCompleted() { CompletedTaskCount += 1; }

  // ---- whose cards can be in it
  std::vector<Supervisor*> GetSupervisorPool() const;
  std::vector<Supervisor*> GetTechSupervisors() const;
  std::vector<Supervisor*> GetVehicleAndStorageSupervisors() const;

  std::string Key() const override { return id; }
  void RedataReset() override;
  void AfterRedata() override;
  void SavePersistentData(Corvane::PersistentData& data) override;
  void LoadPersistentData(Corvane::PersistentData& data) override;

 protected:
  virtual double LongestWait() const;

 private:
  static void SaveInNextFrame();

  std::int32_t chestNum_ = 0, closedInBatch_ = 0;
  bool isOpening_ = false, dontSetTimer_ = false;
  ChestRewardList rewards_;
  std::unique_ptr<::ChestRewardGenerator> generator_, eventGenerator_;
};

/// Costs nothing the first time, later a video. After the tenth of a day, the next one comes at midnight.
class FreeChest : public Chest {
  DESCRIBED(FreeChest, Chest)

 public:
  static constexpr std::int32_t DailyChestNum = 10;

  std::int32_t dailyChestNum = 5;  // not read: DailyChestNum counts

  bool IsFirstTime = true;
  std::int32_t ActiveDay = 0;  // of the month, on which it was last opened

  bool IsNewDay() const;
  /// Forgets those of another day.
  std::int32_t DailyCount();
  bool ShouldHideAdsIcon() const;

  double WaitingDuration() const override;
  void Prepare() override;
  void ResetCountdown() override;
  void RedataReset() override;
  void SavePersistentData(Corvane::PersistentData& data) override;
  void LoadPersistentData(Corvane::PersistentData& data) override;

 protected:
  double LongestWait() const override;

 private:
  std::int32_t dailyCount_ = 0;
};

/// Is paid with as many videos as others cost diamonds.
class RVFakeGoldenChest : public Chest {
  DESCRIBED(RVFakeGoldenChest, Chest)

 public:
  bool IsRewardActive() const;
  bool CompletedAllTasks() const { return CompletedTaskCount >= unlockCost; }

  double WaitingDuration() const override;
  double RemainingTime() const override;  // below 0 once it is over
  void RedataReset() override;
  void SavePersistentData(Corvane::PersistentData& data) override;
  void LoadPersistentData(Corvane::PersistentData& data) override;

 protected:
  double LongestWait() const override;
};
