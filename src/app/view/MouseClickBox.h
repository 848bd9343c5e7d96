#pragma once
#include <array>
#include <vector>

#include "app/life/WorldSub.h"
#include "engine/base/Bounds.h"
#include "engine/base/Ray.h"
#include "engine/reflect/WiredEvent.h"

struct GameFinger;

/// A box in the world that the player can tap. Of several under the finger, the one with the highest priority
/// hears of it, then the nearest.
class MouseClickBox : public WorldSub {
  DESCRIBED(MouseClickBox, engine::Component)

 public:
  using Boxes = std::vector<engine::Ref<MouseClickBox>>;

  std::int32_t priority = 0;
  engine::Bounds bounds{{0, 0, 5}, {30, 10, 30}};  // in its own space
  engine::WiredEvent<> OnTap;

  static const Boxes& Actives();
  /// While there are any, nothing else can be tapped, and they can be even while the tutorial shows
  /// something.
  static const Boxes& ForceClicks();
  void RegisterForceClick(bool force);
  static void Static_OnMouseTap(const GameFinger& finger);
  /// Listens to the player from now on.
  static void InitOnLoad();

  virtual std::array<glm::vec3, 8> WorldPoints() const;
  virtual std::int32_t Priority() const { return priority; }
  virtual bool CanTap() { return true; }
  virtual bool Intersects(const engine::Ray& ray, float& distance) const;
  virtual void ProcessTapped() { OnTap(); }

  void OnEnable() override;
  void OnDisable() override;
  void OnDestroy() override { RegisterForceClick(false); }
};
