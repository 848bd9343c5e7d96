#pragma once
#include <functional>
#include <glm/vec3.hpp>
#include <optional>
#include <string_view>
#include <vector>

#include "engine/reflect/Type.h"
#include "engine/scene/SceneObject.h"
#include "engine/tween/Tween.h"
#include "model/values/SecuredDouble.h"
#include "progression/Chest.h"
#include "utility/runtime/SingletonMono.h"

/// Shows what somebody has won: icons burst out of the place where that happened, and fly to the counter of
/// their currency. Whoever calls has paid it already. Places are points of the world, mostly that of the
/// button that was pressed; `dist` says how far the icons burst, `wait` leaves the start to the caller.
class CommonUI : public ElbrinExtra::SingletonMono<CommonUI> {
  DESCRIBED(CommonUI, engine::Component)

 public:
  using Object = engine::Ref<engine::SceneObject>;

  Object flyingParent, flyingParentPopup;  // the layers below and above the popups
  // One icon each: those that fly to a counter, then those that only burst.
  Object flyingCashPrefab, flyingGemPrefab, flyingBizPrefab, flyingReputationPrefab, flyingBlueprintPrefab;
  Object flyingTicketPrefab, flyingNailsPrefab, flyingPaintPrefab;
  Object flyingChestPrefab;
  // Where they fly to, if not to the first object with the label.
  Object cashTextSpecific, gemTextSpecific, bizTextSpecific, repuTextSpecific, blueprintTargetSpecific;

  // All but the chests return what plays. The amount changes nothing.
  engine::Sequence SpawnFlyingCash(const SecuredDouble& amount, int count, glm::vec3 position, float dist,
                                   bool wait, bool overPopup);
  engine::Sequence SpawnFlyingGem(const SecuredDouble& amount, int count, glm::vec3 position, float dist,
                                  bool wait, bool overPopup);
  engine::Sequence SpawnFlyingBizPoint(const SecuredDouble& amount, int count, glm::vec3 position, float dist,
                                       bool wait, bool overPopup, engine::SceneObject* original = nullptr);
  engine::Sequence SpawnFlyingReputation(const SecuredDouble& amount, int count, glm::vec3 position,
                                         float dist, bool wait, bool overPopup);
  engine::Sequence SpawnFlyingBlueprint(int count, glm::vec3 position, float dist, bool wait, bool overPopup);
  engine::Sequence SpawnFlyingTicket(int count, glm::vec3 position, engine::SceneObject* original = nullptr);
  engine::Sequence SpawnFlyingNails(int count, glm::vec3 position, engine::SceneObject* original = nullptr);
  engine::Sequence SpawnFlyingPaint(int count, glm::vec3 position, engine::SceneObject* original = nullptr);
  /// One after another, over this object if there is no place.
  void SpawnFlyingChests(const std::vector<Chest::Types>& chests, std::optional<glm::vec3> position = {});

  struct FlightCalls {
    std::function<void()> onSpawned, onReached;  // once each, the second with the first icon that arrives
    std::function<void(engine::SceneObject&)> preProcessEach;
  };
  engine::Sequence SpawnFlying(engine::SceneObject* original, glm::vec3 start, glm::vec3 end, int count,
                               float burstRadius, bool wait, bool overPopup, const FlightCalls& calls = {});

  // Icons come from a pool, and go back there.
  static engine::SceneObject* Spawn(engine::SceneObject* original, engine::SceneObject& parent);
  static void Despawn(engine::SceneObject* icon);

  void OnEnable() override;
  void OnStart() override;

 private:
  glm::vec3 PlaceOf(const Object& specific, Object& found, std::string_view label);
  engine::Sequence Burst(engine::SceneObject* original, int count, glm::vec3 start);
  void OnTicketsGiven(std::int32_t count);

  Object cashText_, gemText_, bizText_, repuText_, blueprintTarget_;
};
