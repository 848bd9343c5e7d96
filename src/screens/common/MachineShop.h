#pragma once
#include "engine/reflect/Type.h"
#include "engine/scene/Component.h"

class MachineData;
class MouseClickBox;
class ShopSheet;
namespace engine {
class Sprite;
class Text;
}  // namespace engine

/// A plain sheet for the machine that the player taps: it sells the machine, or the upgrades of one that he
/// has.
class MachineShop : public engine::Component {
  DESCRIBED(MachineShop, engine::Component)

 public:
  engine::Ref<ShopSheet> sheet;
  engine::Ref<engine::Text> title;
  engine::Ref<engine::Sprite> offerIcon;

  void Show(MachineData* machine);
  void Close() { Show(nullptr); }

  void OnEnable() override;
  void OnDisable() override;

 private:
  void OnWorldTapped(MouseClickBox* box);
  void Refresh();
  engine::Ref<MachineData> machine_;
};
