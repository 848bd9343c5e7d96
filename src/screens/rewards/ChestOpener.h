#pragma once
#include <map>

#include "engine/reflect/Type.h"
#include "engine/scene/SceneObject.h"
#include "model/values/SecuredDouble.h"
#include "progression/ChestOpening.h"
#include "ui/framework/IDataProvider.h"
#include "ui/framework/IEscapeResponder.h"
#include "utility/runtime/SingletonMono.h"

class AChestReward;
class ChestAnimator;
class ChestRewardAnimator;
class Supervisor;
class SupervisorView;
namespace engine {
class AudioClip;
class ParticleSystem;
}  // namespace engine

/// The stage on which chests open. The player takes one thing after the other out of them, with a tap for
/// each; all of it is his before the lid moves.
class ChestOpener : public ElbrinExtra::SingletonMono<ChestOpener>,
                    public Corvane::IDataProvider,
                    public IEscapeResponder,
                    public IChestScreen {
  DESCRIBED(ChestOpener, engine::Component, Corvane::IDataProvider)

 public:
  std::vector<engine::Ref<ChestRewardAnimator>> chestRewardAnimators;  // for gold, cards and biz points
  engine::Ref<::SupervisorView> supervisorView;
  engine::Ref<engine::SceneObject> clicker;    // catches the tap for the next reward
  engine::Ref<engine::ParticleSystem> starFx;  // with each reward; may be none
  engine::Ref<engine::AudioClip> rewardSound;
  float rewardShowingDuration = 1;

  static ChestOpener* Instance() { return Current(); }

  ::Chest* Chest() const { return chest_.Get(); }
  bool IsOpening() const { return Chest(); }
  std::int32_t ChestRewardIndex() const { return index_; }  // of the next one
  const ChestRewardList& ChestRewards() const { return rewards_; }
  std::string Title() const;
  SecuredDouble Value() const;                           // of the reward that is shown
  std::vector<::ChestAnimator*> ChestAnimators() const;  // the chests on the stage
  std::int32_t ChestBox() const;                         // which of them stands for this one
  ::ChestAnimator* ChestAnimator() const;
  std::string PlaceText() const;  // "2 / 3": the same may come twice
  std::string LeftText() const;   // "2 more to open"

  /// So many of them, one after the other.
  void OpenChest(::Chest& chest, int times) { ChestOpening::Instance().Open(chest, times); }
  void OpenAllRewards(bool isFirst);
  void OpenNextReward() { OpenAllRewards(false); }
  void Close();

  void ShowChest(::Chest& chest, const ChestRewardList& rewards) override;
  void HideChest() override;
  /// A chest that opens cannot be left.
  bool HandleEscape() override { return IsOpening(); }

  const engine::Type* GetDataType() const override { return engine::See(*this).type; }
  engine::Value GetData() const override { return this; }
  /// "default", "next_reward"
  const std::vector<std::string>& BindingFilters() const override;

  void OnWake() override;

 private:
  std::size_t KindOfReward() const;
  void InNextFrame(void (ChestOpener::*step)());
  void Begin();
  void OpenLid();
  void ShakeChest();
  void Animate();
  void Reveal();
  void ClearCard();

  engine::Ref<::Chest> chest_;
  std::int32_t index_ = -1;
  ChestRewardList rewards_;
  std::shared_ptr<AChestReward> reward_;                      // that is shown
  std::map<const ::Supervisor*, SecuredDouble> cardOffsets_;  // cards that the player has not seen yet
  engine::RoutineHandle next_;
};
