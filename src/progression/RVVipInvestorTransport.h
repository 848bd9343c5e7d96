#pragma once
#include "app/assets/AssetSelector.h"
#include "engine/scene/SceneObject.h"

namespace ElbrinExtra {
class VehicleTurning;
namespace Pathing {
class SimplePathMover;
}
}  // namespace ElbrinExtra

/// What is seen of the investor's car.
class RVVipInvestorTransportAvatar : public engine::Component {
  DESCRIBED(RVVipInvestorTransportAvatar, engine::Component)

 public:
  engine::Ref<engine::SceneObject> investorSeat;
  bool needBackWheel = false;
};

/// The investor's car.
class RVVipInvestorTransport : public engine::Component {
  DESCRIBED(RVVipInvestorTransport, engine::Component)

 public:
  AssetSelector avatarTemplateSelector;

  // Below it; null for what it does not have.
  RVVipInvestorTransportAvatar* Avatar() const;
  ElbrinExtra::Pathing::SimplePathMover* Mover() const;
  ElbrinExtra::VehicleTurning* VehicleTurning() const;

  bool IsOn() const { return Owner().ActiveSelf(); }
  void Toggle(bool on) { Owner().SetActive(on); }
  /// The car of the present world.
  void SetupAvatar();
  void ResetBackwheel();

 private:
  mutable engine::Ref<RVVipInvestorTransportAvatar> avatar_;
  mutable engine::Ref<ElbrinExtra::Pathing::SimplePathMover> mover_;
  mutable engine::Ref<ElbrinExtra::VehicleTurning> vehicleTurning_;
};
