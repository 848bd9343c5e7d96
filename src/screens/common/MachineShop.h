#pragma once
#include "engine/reflect/Type.h"
#include "engine/scene/Component.h"

class MachineData;
class MouseClickBox;
class ShopSheet;
class SlidingPanel;
namespace engine {
class Sprite;
class Text;
}  // namespace engine

/// A plain sheet for the machine that the player taps: it sells the machine, or the upgrades of one that he
/// has.
class MachineShop : public engine::Component {
  DESCRIBED(MachineShop, engine::Component)

 public:
  engine::Ref<SlidingPanel> drawer;
  engine::Ref<ShopSheet> sheet;  // in the drawer
  engine::Ref<engine::Text> title;
  engine::Ref<engine::Sprite> offerIcon;

  /// None closes it.
  void Show(MachineData* machine);

  void OnEnable() override;
  void OnDisable() override;

 private:
  void OnWorldTapped(MouseClickBox* box);
  void Refresh();
  engine::Ref<MachineData> machine_;
};
