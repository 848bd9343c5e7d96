#pragma once
#include "engine/scene/Component.h"
#include "ui/framework/IDataProvider.h"

class Blueprint;
class MachineData;
class Supervisor;
class TreeSpecies;
enum class CardRarity : std::int32_t;
namespace Corvane::Idle {
class World;
}
namespace engine {
class Sprite;
}

/// Something that a new factory opens: a machine, a supervisor, a species of trees, a blueprint or a chest.
class PrestigeItemView : public engine::Component, public Corvane::IDataProvider {
  DESCRIBED(PrestigeItemView, engine::Component, Corvane::IDataProvider)

 public:
  float widthSupervisor = 160, widthMachine = 220, widthTree = 150, widthDefault = 170;
  engine::Ref<engine::Sprite> chestIcon, hiddenIcon;

  void SetIsPremiumChest(bool isPremiumChest) { isPremiumChest_ = isPremiumChest; }
  /// One of those, or null for a chest.
  void Setup(Corvane::Idle::World* world, engine::Object* item, bool isHidden);

  Corvane::Idle::World* World() const { return world_.Get(); }
  MachineData* Machine() const { return machine_.Get(); }
  ::Supervisor* Supervisor() const { return supervisor_.Get(); }
  ::TreeSpecies* TreeSpecies() const { return species_.Get(); }
  ::Blueprint* Blueprint() const { return blueprint_.Get(); }
  bool IsMachine() const { return Machine() != nullptr; }
  bool IsSupervisor() const { return Supervisor() != nullptr; }
  bool IsTree() const { return TreeSpecies() != nullptr; }
  bool IsBlueprint() const { return Blueprint() != nullptr; }
  bool IsPremiumChest() const { return isPremiumChest_; }
  bool IsHidden() const { return isHidden_; }
  CardRarity SupervisorRarity() const;
  engine::Sprite* MachineIcon() const;
  float FinalWidth() const;
  engine::Sprite* Icon() const;
  std::string Name() const;

  const engine::Type* GetDataType() const override { return engine::See(*this).type; }
  engine::Value GetData() const override { return this; }
  /// "default", "dynamic"
  const std::vector<std::string>& BindingFilters() const override;

 private:
  engine::Ref<Corvane::Idle::World> world_;
  engine::Ref<MachineData> machine_;
  engine::Ref<::Supervisor> supervisor_;
  engine::Ref<::TreeSpecies> species_;
  engine::Ref<::Blueprint> blueprint_;
  bool isPremiumChest_ = false, isHidden_ = false;
};
