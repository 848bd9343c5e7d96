#include "progression/Chest.h"

#include <algorithm>
#include <cmath>

#include "app/world/LifecycleHelper.h"
#include "app/world/Universe.h"
#include "app/world/World.h"
#include "commerce/orders/Supervisor.h"
#include "commerce/orders/SupervisorManager.h"
#include "engine/reflect/Describe.h"
#include "engine/time/Clock.h"
#include "progression/ChestOpening.h"
#include "progression/ChestRewards.h"
#include "progression/RewardManager.h"
#include "services/ads/Mediation.h"
#include "services/persistence/PersistentData.h"
#include "services/persistence/time/TimeController.h"
#include "ui/framework/T.h"
#include "utility/runtime/Executor.h"

using Corvane::PersistentData;
using Corvane::TimeController;
using Corvane::Idle::Universe;

DESCRIBE(Chest) {
  type.Field<&Chest::id>("id");
  type.Field<&Chest::displayName>("displayName");
  type.Field<&Chest::minCards>("minCards");
  type.Field<&Chest::maxCards>("maxCards");
  type.Field<&Chest::unlockCost>("unlockCost");
  type.Field<&Chest::waitingDuration>("waitingDuration");
  type.Field<&Chest::waitingDurationAdFree>("waitingDurationAdFree");
  type.Field<&Chest::goldRewardDuration>("goldRewardDuration");
  type.Field<&Chest::minCardValueSum>("minCardValueSum");
  type.Field<&Chest::maxCardValueSum>("maxCardValueSum");
  type.Field<&Chest::cardValues>("cardValues");
  type.Field<&Chest::bizPointQuantityType>("bizPointQuantityType");
  type.Field<&Chest::bizPointRandomeRange>("bizPointRandomeRange");
  type.Field<&Chest::type>("type");
  type.Property<&Chest::DisplayName>("DisplayName");
  type.Property<&Chest::UnlockCost>("UnlockCost");
  type.Property<&Chest::RequireGem>("RequireGem");
  type.Property<&Chest::RemainingTime>("RemainingTime");
  type.Property<&Chest::IsActive>("IsActive");
  type.Property<&Chest::ChestNum>("ChestNum");
}
DESCRIBE(FreeChest) {
  type.Field<&FreeChest::dailyChestNum>("dailyChestNum");
  type.Property<&FreeChest::ShouldHideAdsIcon>("ShouldHideAdsIcon");
}
DESCRIBE(RVFakeGoldenChest) {}

namespace {

constexpr double kDay = 86400;  // for those that wait until midnight

double Now() { return TimeController::Instance().CurrentServerSeconds(); }
std::int32_t Today() { return engine::Clock::Current().LocalNow().Day(); }

using Supervisors = std::vector<Supervisor*>;

/// Those of the current world that are available.
template <class Choose> Supervisors AvailableOf(Choose&& choose) {
  const SupervisorManager* manager = Universe::CurrentWorld()->SupervisorManager();
  Supervisors chosen = manager ? choose(*manager) : Supervisors();
  std::erase_if(chosen, [](const Supervisor* one) { return !one->Available(); });
  return chosen;
}

void Append(Supervisors& all, const Supervisors& more) { all.insert(all.end(), more.begin(), more.end()); }

void KeepScope(Supervisors& all, SupervisorScope scope) {
  std::erase_if(all, [scope](const Supervisor* one) { return one->SupervisorScope() != scope; });
}

}  // namespace

Chest::Chest() = default;
Chest::~Chest() = default;

std::string Chest::DisplayName() const { return T::_(displayName).value_or(displayName); }

// ---- when the next one comes

double Chest::WaitingDuration() const {
  return (Mediation::AdFree() ? waitingDurationAdFree : waitingDuration).Seconds();
}
double Chest::RemainingTime() const { return std::max(0.0, double{NextRewardTime} - Now()); }

void Chest::ResetCountdown() {
  if (!IsActive()) NextRewardTime = 0;
}

double Chest::LongestWait() const {
  return std::max(waitingDuration.Seconds(), waitingDurationAdFree.Seconds());
}
void Chest::LimitCountdown() { NextRewardTime = SecuredDouble::Min(NextRewardTime, Now() + LongestWait()); }

void Chest::Prepare() {
  if (!dontSetTimer_) NextRewardTime = Now() + WaitingDuration();
}

// ---- stock

void Chest::AddUnopenedChest(std::int32_t amount) {
  chestNum_ += amount;
  OnChestNumChanged();
}

void Chest::Claim(bool dontSetTimer) {
  AddUnopenedChest(1);
  ClaimMultipleChests(1, dontSetTimer);
}

void Chest::ClaimMultipleChests(std::int32_t amount, bool dontSetTimer) {
  const std::int32_t count = std::min(amount, chestNum_);
  if (count < 1) return;
  dontSetTimer_ = dontSetTimer && (closedInBatch_ < 1 || dontSetTimer_);  // those still closed may set it
  isOpening_ = true;
  chestNum_ -= count;
  ChestOpening::Instance().Open(*this, count);
  OnChestNumChanged();
  OnClaimed();
  SaveInNextFrame();
}

/// With all that counts them, and all that is given beside them: a house may bring two.
void Chest::SaveInNextFrame() {
  const auto save = [] { LifecycleHelper::RequestSave(SaveRequestSource::ReceiveChest); };
  if (Executor* executor = Executor::Instance()) {
    executor->Delay(0, save);
  } else {
    save();
  }
}

void Chest::ReturnBatch() {
  const std::int32_t closed = std::exchange(closedInBatch_, 0);
  if (closed < 1) return;
  AddUnopenedChest(closed);
  Prepare();
  InactivateChest();
}

// ---- what is in it

::ChestRewardGenerator& Chest::ChestRewardGenerator() {
  const Corvane::Idle::World* world = Universe::CurrentWorld();
  if (!world->IsEventWorld()) {
    if (!generator_) generator_ = std::make_unique<::ChestRewardGenerator>(*this);
    return *generator_;
  }
  if (!eventGenerator_) {
    const RewardManager* rewards = world->RewardManager();
    eventGenerator_ = std::make_unique<EventChestRewardGenerator>(
        *this, rewards ? rewards->chestRewardGeneratingConfig.Get() : nullptr);
  }
  return *eventGenerator_;
}

void Chest::Setup() {
  if (rewards_.empty()) rewards_ = ChestRewardGenerator().Generate();
}

void Chest::InactivateChest() {
  CompletedTaskCount = 0;
  rewards_.clear();
  isOpening_ = false;
  OnAllRewardsReceived();
}

Supervisors Chest::GetSupervisorPool() const {
  return AvailableOf([this](const SupervisorManager& manager) {
    Supervisors pool;
    if (type == Types::Biz) {
      pool = manager.SaleSupervisors();
    } else if (type == Types::Ws) {
      pool = manager.AllSupervisors();
      KeepScope(pool, SupervisorScope::Construction);
    } else {
      Supervisors vehicles = manager.VehicleSupervisors();
      KeepScope(vehicles, SupervisorScope::Factory);
      pool = manager.TechSupervisors();
      Append(pool, manager.StorageSupervisors());
      Append(pool, vehicles);
    }
    return pool;
  });
}

Supervisors Chest::GetTechSupervisors() const {
  return AvailableOf([](const SupervisorManager& manager) { return manager.TechSupervisors(); });
}

Supervisors Chest::GetVehicleAndStorageSupervisors() const {
  return AvailableOf([](const SupervisorManager& manager) {
    Supervisors pool = manager.VehicleSupervisors();
    Append(pool, manager.StorageSupervisors());
    return pool;
  });
}

// ---- life

void Chest::RedataReset() {
  AReward::RedataReset();
  chestNum_ = closedInBatch_ = 0;
  NextRewardTime = 0;
}
void Chest::AfterRedata() {
  AReward::AfterRedata();
  OnChestNumChanged();
}

void Chest::SavePersistentData(PersistentData& data) {
  data.Set("NextRewardTime", double{NextRewardTime});
  data.Set("ChestNum", chestNum_ + closedInBatch_);
}
void Chest::LoadPersistentData(PersistentData& data) {
  const double next = data.Get<double>("NextRewardTime");
  NextRewardTime = std::isfinite(next) ? next : 0;
  chestNum_ = std::max(0, data.Get<int>("ChestNum"));
}

// ---- the free chest

bool FreeChest::IsNewDay() const { return Today() != ActiveDay; }
std::int32_t FreeChest::DailyCount() {
  if ((dailyCount_ >= DailyChestNum && IsActive()) || IsNewDay()) dailyCount_ = 0;
  return dailyCount_;
}

bool FreeChest::ShouldHideAdsIcon() const { return IsFirstTime || Mediation::AdFree(); }

double FreeChest::WaitingDuration() const {
  return dailyCount_ >= DailyChestNum ? double{TimeUtils::TillMidnightTime()} : Chest::WaitingDuration();
}

double FreeChest::LongestWait() const { return dailyCount_ >= DailyChestNum ? kDay : Chest::LongestWait(); }

void FreeChest::Prepare() {
  if (!DontSetTimer()) {
    dailyCount_ = std::min(DailyCount() + 1, DailyChestNum);
    ActiveDay = Today();
  }
  Chest::Prepare();
}

void FreeChest::ResetCountdown() {
  if (DailyCount() < DailyChestNum) Chest::ResetCountdown();
}

void FreeChest::RedataReset() {
  Chest::RedataReset();
  dailyCount_ = 0;
  IsFirstTime = true;
}

void FreeChest::SavePersistentData(PersistentData& data) {
  Chest::SavePersistentData(data);
  data.Set("IsFirstTime", IsFirstTime);
  data.Set("DailyCount", dailyCount_);
  data.Set("ActiveDay", ActiveDay);
}
void FreeChest::LoadPersistentData(PersistentData& data) {
  Chest::LoadPersistentData(data);
  IsFirstTime = data.Get<bool>("IsFirstTime", true);
  dailyCount_ = data.Get<int>("DailyCount");
  ActiveDay = data.Get<int>("ActiveDay");
}

// ---- the one for videos

bool RVFakeGoldenChest::IsRewardActive() const {
  return TimeController::Instance().Synced() && NextRewardTime <= Now();
}

double RVFakeGoldenChest::WaitingDuration() const {
  return Mediation::AdFree() ? double{TimeUtils::TillMidnightTime()} : waitingDuration.Seconds();
}
double RVFakeGoldenChest::LongestWait() const { return std::max(kDay, Chest::LongestWait()); }
double RVFakeGoldenChest::RemainingTime() const { return NextRewardTime - Now(); }

void RVFakeGoldenChest::RedataReset() {
  Chest::RedataReset();
  CompletedTaskCount = 0;
}

void RVFakeGoldenChest::SavePersistentData(PersistentData& data) {
  Chest::SavePersistentData(data);
  data.Set("CompletedTaskCount", double{CompletedTaskCount});
}
void RVFakeGoldenChest::LoadPersistentData(PersistentData& data) {
  Chest::LoadPersistentData(data);
  const double count = data.Get<double>("CompletedTaskCount");
  CompletedTaskCount = std::isfinite(count) ? count : 0;
}
