#pragma once
#include <string>

#include "commerce/orders/Supervisor.h"
#include "ui/framework/IDataProvider.h"

/// Shows the figure of a supervisor in the scene. A tap on it opens his popup.
class AliveSupervisor : public engine::Component, public Corvane::IDataProvider {
  DESCRIBED(AliveSupervisor, engine::Component, Corvane::IDataProvider)

 public:
  engine::Ref<engine::SceneObject> avatarRoot;  // none: its own object

  ::Supervisor* Supervisor() const { return supervisor_.Get(); }
  void SetSupervisor(::Supervisor* supervisor);
  WorkerAvatar* Avatar() const;
  engine::SceneObject& AvatarRoot() const { return avatarRoot ? *avatarRoot : Owner(); }

  /// Also for those who come later.
  void AnimateToState(const std::string& anim);
  const std::string& CurrentAnimState() const { return currentAnimState_; }
  void OnClickerPressed();

  const engine::Type* GetDataType() const override { return engine::See(*this).type; }
  engine::Value GetData() const override { return this; }
  /// "default", "upgrade"
  const std::vector<std::string>& BindingFilters() const override;

 private:
  void Listen(bool listen);
  void OnChanged(Corvane::Idle::Upgradable& /*changed*/) { TriggerChangeAll(); }
  void OnUpgraded(Corvane::Idle::Upgradable& /*upgraded*/) { TriggerChanged("upgrade"); }

  engine::Ref<::Supervisor> supervisor_;
  mutable engine::Ref<WorkerAvatar> avatar_;
  std::string currentAnimState_;
};
