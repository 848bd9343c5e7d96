#pragma once
#include "engine/reflect/Describe.h"
#include "engine/scene/SceneObject.h"
#include "model/idle/UpgradableSelector.h"
#include "ui/framework/IDataProvider.h"
#include "utility/runtime/Logger.h"

namespace Corvane::Idle {

/// Shows an upgradable that a file chooses. What sells levels is an UpgraderViewBase. T is Upgradable or a
/// class of it.
template <class T> class UpgradableViewBase : public engine::Component, public IDataProvider {
  DESCRIBED_TEMPLATE(UpgradableViewBase, engine::Component, IDataProvider) {
    type.template Field<&UpgradableViewBase::upgrader>("upgrader");
    type.template Property<&UpgradableViewBase::Upgrader>("Upgrader");
    type.template Method<&UpgradableViewBase::Upgrade>("Upgrade");
  }

 public:
  UpgradableSelector upgrader;

  /// Null when there is none.
  T* Upgrader() const {
    if (!found_) found_ = dynamic_cast<T*>(upgrader.Value());
    return found_.Get();
  }
  /// Nothing: it only shows.
  void Upgrade() {}

  const engine::Type* GetDataType() const override { return engine::See(*this).type; }
  engine::Value GetData() const override { return this; }
  const std::vector<std::string>& BindingFilters() const override {
    static const std::vector<std::string> names{"default", "upgrade"};
    return names;
  }

  void OnEnable() override {
    if (T* shown = Upgrader()) {
      shown->OnChanged.template Set<&UpgradableViewBase::OnChanged>(this);
      shown->OnUpgraded.template Set<&UpgradableViewBase::OnUpgraded>(this);
      TriggerChanged(0xFFFF);
    } else {
      Logger::Error(this, engine::TypeName(typeid(*this)), "Upgradable is null ({0})", Name());
    }
  }
  void OnDisable() override {
    if (!found_) return;
    found_->OnChanged.template Remove<&UpgradableViewBase::OnChanged>(this);
    found_->OnUpgraded.template Remove<&UpgradableViewBase::OnUpgraded>(this);
  }

 protected:
  mutable engine::Ref<T> found_;

 private:
  void OnChanged(Upgradable& /*changed*/) { TriggerChanged("default"); }
  void OnUpgraded(Upgradable& /*upgraded*/) { TriggerChanged("upgrade"); }
};

class UpgradableView : public UpgradableViewBase<Upgradable> {
  DESCRIBED(UpgradableView, UpgradableViewBase<Upgradable>)
};

}  // namespace Corvane::Idle
