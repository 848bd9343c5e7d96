#pragma once
#include "app/world/PowerUpSelector.h"
#include "app/world/Universe.h"
#include "engine/reflect/Describe.h"
#include "engine/reflect/WiredEvent.h"
#include "engine/scene/SceneObject.h"
#include "services/ads/Mediation.h"
#include "ui/framework/IDataProvider.h"
#include "utility/runtime/Logger.h"

namespace Corvane::Idle {

/// Shows a power-up of the current world. T is PowerUp or a class of it.
template <class T> class PowerUpViewBase : public engine::Component, public IDataProvider {
  DESCRIBED_TEMPLATE(PowerUpViewBase, engine::Component, IDataProvider) {
    type.template Field<&PowerUpViewBase::powerUp>("powerUp");
    type.template Property<&PowerUpViewBase::PowerUp>("PowerUp");
    type.template Property<&PowerUpViewBase::Progress>("Progress");
    type.template Method<&PowerUpViewBase::Activate>("Activate");
    type.template Method<&PowerUpViewBase::Deactivate>("Deactivate");
  }

 public:
  PowerUpSelector powerUp;

  /// Null when there is none.
  T* PowerUp() const {
    if (!found_) found_ = dynamic_cast<T*>(powerUp.Value());
    return found_.Get();
  }
  /// How much of its time is left.
  float Progress() const {
    const double duration = PowerUp() ? double(PowerUp()->FinalDuration()) : 0;
    return duration > 0 ? static_cast<float>(PowerUp()->Remaining() / duration) : 0;
  }
  void Activate() {
    if (PowerUp()) PowerUp()->Activate();
  }
  void Deactivate() {
    if (PowerUp()) PowerUp()->Deactivate();
  }
  /// The next one who asks finds that of the world as it is then.
  void Reset() { found_ = nullptr; }

  const engine::Type* GetDataType() const override { return engine::See(*this).type; }
  engine::Value GetData() const override { return this; }
  const std::vector<std::string>& BindingFilters() const override {
    static const std::vector<std::string> names{"state", "progress"};
    return names;
  }

  void OnEnable() override {
    Universe::WhenThere(*this, [this] {
      Setup();
      Universe::Instance()->OnWorldSwitched.template Set<&PowerUpViewBase::Setup>(this);
    });
  }
  void OnDisable() override {
    ListenTo(nullptr);
    if (Universe* universe = Universe::Instance()) {
      universe->OnWorldSwitched.template Remove<&PowerUpViewBase::Setup>(this);
    }
  }

 protected:
  virtual void Listen(T& to, bool listen) {
    to.OnChanged.template Remove<&PowerUpViewBase::OnPowerUpChanged>(this);
    if (listen) to.OnChanged.template Add<&PowerUpViewBase::OnPowerUpChanged>(this);
  }
  /// Watches a video; then the power-up runs for longer, even if this view has been closed meanwhile.
  void ExtendByVideo(Mediation::RewardType type, const engine::Callback<>& onRewarded = {}) {
    T* rewarded = PowerUp();
    if (!rewarded) return;
    Mediation::ShowRewardedVideoIfAvailable(type, {rewarded, [rewarded, onRewarded] {
                                                     rewarded->ExtendDuration(rewarded->FinalDuration());
                                                     onRewarded();
                                                   }});
  }

 private:
  void Setup() {
    Reset();
    ListenTo(PowerUp());
    if (heard_) {
      TriggerChanged(0xFFFF);
    } else if (Universe::CurrentWorld()) {
      Logger::Error(this, engine::TypeName(typeid(*this)), "PowerUp is null ({0})", Name());
    }
  }
  void ListenTo(T* next) {
    if (heard_) Listen(*heard_, false);
    heard_ = next;
    if (heard_) Listen(*heard_, true);
  }
  void OnPowerUpChanged(Idle::PowerUp& /*changed*/, std::string_view what) { TriggerChanged(what); }

  mutable engine::Ref<T> found_;
  engine::Ref<T> heard_;
};

class PowerUpView : public PowerUpViewBase<Idle::PowerUp> {
  DESCRIBED(PowerUpView, PowerUpViewBase<Idle::PowerUp>)

 public:
  Mediation::RewardType type = Mediation::RewardType::None;
  engine::WiredEvent<> OnRVCompleted, NoThanksEvent;

  void ShowAd();
  /// All views of the power-up hear of it.
  void Deny();
  void OnNoThanks() { NoThanksEvent(); }

 protected:
  void Listen(Idle::PowerUp& to, bool listen) override;
};

class PowerUpGoldView : public PowerUpViewBase<PowerUpGold> {
  DESCRIBED(PowerUpGoldView, PowerUpViewBase<PowerUpGold>)

 public:
  Mediation::RewardType type = Mediation::RewardType::None;

  void ShowAd() { ExtendByVideo(type); }
};

}  // namespace Corvane::Idle
