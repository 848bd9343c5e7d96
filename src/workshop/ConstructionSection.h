#pragma once
#include <vector>

#include "app/life/WorldSub.h"
#include "engine/reflect/Type.h"
#include "model/values/ResourceAmount.h"

class Construction;
class ConstructionManager;
class ConstructionManagerView;
class ConstructionShipper;
class ConstructionSiteVisual;
class ConstructionSlot;
class ConstructionsView;
class ForkliftGroup;
class IPackage;

/// The workshop in a world's scene: its site, what is built there, and what forklifts bring.
class ConstructionSection : public WorldSub {
  DESCRIBED(ConstructionSection, engine::Component)

 public:
  engine::Ref<engine::SceneObject> constructionSiteRoot;

  /// Null outside a world.
  ConstructionManager* Manager() const { return manager_.Get(); }
  void SetManager(ConstructionManager* manager);
  ConstructionSiteVisual* SiteVisual() const { return siteVisual_.Get(); }

  // Each is looked up once.
  ConstructionShipper* Shipper() const;
  /// Each shows the construction at its own place in the manager's list.
  const std::vector<engine::Ref<ConstructionSlot>>& ConstructionSlots() const;
  /// They bring the boards.
  const std::vector<engine::Ref<ForkliftGroup>>& InputForkliftGroups() const;

  /// Somebody has put it into a storage of the workshop.
  void OnPackageStored(IPackage& package);
  /// That the order in delivery still waits for; 0 while that is not for the workshop.
  float GetUnfulfilledTimbrexOrderVolume() const;
  void OnTapped();
  /// Its forklifts bring what the present order asks for.
  void RefreshOrderFilter();

  void OnWorldInit() override;
  void OnWake() override;
  void OnDestroy() override;

 protected:
  virtual void Manager_OnResourceChanged(ResourceType /*resource*/, double /*amount*/) {}
  virtual void Manager_OnOrderListChanged() {}
  virtual void Manager_OnConstructionShip(Construction& construction);
  virtual void Manager_OnConstructionListChanged();

 private:
  void Listen(bool listen);
  void ListenToFilter(bool listen);
  void SetupViews(ConstructionManager* manager);
  void RefreshSite();
  void RefreshConstructions();

  engine::Ref<ConstructionManager> manager_;
  engine::Ref<ConstructionSiteVisual> siteVisual_;
  mutable engine::Ref<ConstructionShipper> shipper_;
  template <class T> using List = ElbrinExtra::ObjectExtensions::CachedList<T>;
  mutable List<ConstructionSlot> slots_;
  mutable List<ForkliftGroup> forklifts_;
  mutable List<ConstructionManagerView> managerViews_;
  mutable List<ConstructionsView> constructionsViews_;
};
