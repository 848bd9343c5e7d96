#pragma once
#include <string_view>
#include <vector>

#include "app/life/AWorldManager.h"
#include "utility/runtime/IGalleryItemProvider.h"

class ConstructionSupervisor;
class LegendarySupervisor;
class StorageSupervisor;
class Supervisor;
class VehicleSupervisor;
enum class SupervisorType : std::int32_t;

/// The supervisors of a world. Any slot may be empty.
class SupervisorManager : public AWorldManager, public ElbrinExtra::IGalleryItemProvider {
  DESCRIBED(SupervisorManager, AWorldManager, ElbrinExtra::IGalleryItemProvider)

 public:
  std::vector<engine::Ref<Supervisor>> techSupervisors;  // of the machines
  engine::Ref<Supervisor> saleSup_BizMiner;              // multiplies the biz points of orders
  engine::Ref<Supervisor> saleSup_CashMaker;             // what orders are worth
  engine::Ref<Supervisor> saleSup_ClientMagnet;          // seconds that new customers come earlier
  engine::Ref<Supervisor> saleSup_FlashSalePlus;
  engine::Ref<Supervisor> saleSup_MktExpert;  // how much more orders want
  std::vector<engine::Ref<StorageSupervisor>> storageSupervisors;
  engine::Ref<VehicleSupervisor> vehicleSup_ForestTruck, vehicleSup_SellingForklift, vehicleSup_Construction;
  engine::Ref<LegendarySupervisor> legendSup_Forest, legendSup_Machine, legendSup_Sale;
  std::vector<engine::Ref<ConstructionSupervisor>> constructionSupervisors;

  // Those that there are, in the order in which they are shown.
  std::vector<Supervisor*> TechSupervisors() const;
  std::vector<Supervisor*> SaleSupervisors() const;
  std::vector<Supervisor*> StorageSupervisors() const;
  std::vector<Supervisor*> VehicleSupervisors() const;
  std::vector<Supervisor*> LegendSupervisors() const;
  std::vector<Supervisor*> ConstructionSupervisors() const;
  /// All of these, one list after the other.
  virtual std::vector<Supervisor*> AllSupervisors() const;
  std::vector<Supervisor*> GetSupervisors(SupervisorType type) const;
  /// Each type once.
  std::vector<Supervisor*> GetSupervisors(const std::vector<SupervisorType>& types) const;

  // The slots; null for an empty one.
  Supervisor* SaleSup_BizMiner() const { return saleSup_BizMiner.Get(); }
  Supervisor* SaleSup_CashMaker() const { return saleSup_CashMaker.Get(); }
  Supervisor* SaleSup_ClientMagnet() const { return saleSup_ClientMagnet.Get(); }
  Supervisor* SaleSup_FlashSalePlus() const { return saleSup_FlashSalePlus.Get(); }
  Supervisor* SaleSup_MktExpert() const { return saleSup_MktExpert.Get(); }
  VehicleSupervisor* VehicleSup_ForestTruck() const { return vehicleSup_ForestTruck.Get(); }
  VehicleSupervisor* VehicleSup_SellingForklift() const { return vehicleSup_SellingForklift.Get(); }
  VehicleSupervisor* VehicleSup_Construction() const { return vehicleSup_Construction.Get(); }
  LegendarySupervisor* LegendSup_Forest() const { return legendSup_Forest.Get(); }
  LegendarySupervisor* LegendSup_Machine() const { return legendSup_Machine.Get(); }
  LegendarySupervisor* LegendSup_Sale() const { return legendSup_Sale.Get(); }

  /// The first of that id, or null.
  Supervisor* FindSupervisor(std::string_view id) const;
  /// Their figures.
  std::vector<ElbrinExtra::GalleryItem> Items() const override;
  /// Where the arrows of the supervisors' screens lead: only to those that are available.
  void RefreshSupervisorNavigation();
  void RefreshConstructionSupervisorNavigation();

  std::string Key() const override { return "SupervisorManager"; }
  void Wakeup(Corvane::Idle::World* world) override;
  void Begin() override;
  void Shutdown() override;
  void Prestige() override;
  void BeforeRedata() override;
  void RedataReset() override;
  void AfterRedata() override;
  void SavePersistentData(Corvane::PersistentData& data) override;
  void LoadPersistentData(Corvane::PersistentData& data) override;
  void Check(const engine::ContentCheck& check) const override;

 private:
  void Collect(SupervisorType type, std::vector<Supervisor*>& all) const;
};
