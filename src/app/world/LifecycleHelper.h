#pragma once
#include <cstdint>

#include "engine/reflect/Type.h"

namespace Corvane::Server {
struct ProgressData;
}

/// What asks for the game to be saved.
enum class SaveRequestSource : std::int32_t {
  Prestige = 1,
  ReceivePowerup = 2,
  DoneTutStep = 20,
  UnlockMachine = 40,
  EvolveMachine = 41,
  UnlockManager = 42,
  UpgradeManager = 43,
  AcceptOrder = 44,
  ClaimOrder = 45,
  BuyForest = 46,
  BuyWorker = 47,
  BuyVehicle = 48,
  ReceiveChest = 49,
  Purchased = 50,
  CancelOrder = 51,
};
DESCRIBED_ENUM(SaveRequestSource, Prestige, ReceivePowerup, DoneTutStep, UnlockMachine, EvolveMachine,
               UnlockManager, UpgradeManager, AcceptOrder, ClaimOrder, BuyForest, BuyWorker, BuyVehicle,
               ReceiveChest, Purchased, CancelOrder)

/// How often a request of one kind may save.
struct SaveRequestConfig {
  DESCRIBED(SaveRequestConfig)

  SaveRequestSource source{};
  float minDuration = 0;      // seconds since the last save
  bool cloudsave = false;     // upload a copy as well
  bool postProgress = false;  // and tell the server how far the player is
};

/// Brings the game's state to the disk, and to the server.
namespace LifecycleHelper {

bool IsSavingBlocked();
/// Saves, unless it was done just before: GameConfig tells how long ago each kind of request wants it to be.
void RequestSave(SaveRequestSource source);
/// All that the player has becomes valid on the disk together. Returns when it is there. What fails is
/// logged, and the SaveFolder knows it; the next request tries again.
void SaveAllData();
/// The same as it is now, written on a thread: no frame waits for the disk.
void SaveInBackground();
void OnPaused();
void OnResumed();
Corvane::Server::ProgressData CreateProgressData();
void PrepareForProviderChange();
inline void ForceSave() {}

}  // namespace LifecycleHelper
