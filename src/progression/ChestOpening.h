#pragma once
#include <deque>

#include "engine/object/Static.h"
#include "progression/ChestRewardGenerator.h"

/// Shows chests as they open. What is in one belongs to the player by then.
class IChestScreen {
 public:
  virtual ~IChestScreen() = default;
  virtual void ShowChest(Chest& chest, const ChestRewardList& rewards) = 0;
  /// There is nothing more to be seen, or nobody looks any more.
  virtual void HideChest() = 0;
};

/// Opens the chests that were claimed: with a screen one after the other, as the player has seen what was in
/// the last one, and without any all at once.
class ChestOpening {
 public:
  static ChestOpening& Instance() { return engine::Static<ChestOpening>(); }

  void SetScreen(engine::Ref<IChestScreen> screen) { screen_ = screen; }
  /// While others are shown, these are opened now and shown afterwards. Who claims them saves.
  void Open(Chest& chest, int count);
  /// When there is none, the screen goes.
  void ShowNext();
  bool IsShowing() const { return isShowing_; }
  /// So many are shown after this one.
  int CountLeft() const;
  /// Ends the screen. Chests that are still closed go back to the stock.
  void Close();

 private:
  struct Opened {
    engine::Ref<Chest> chest;
    ChestRewardList rewards;
  };
  static Opened OpenOne(Chest& chest);
  void Show(const Opened& opened);

  engine::Ref<IChestScreen> screen_;
  bool isShowing_ = false;
  engine::Ref<Chest> batch_;  // of which more are to come
  std::deque<Opened> waiting_;
};
