/*
 * Animates won currencies and chests with pooled icons on two layers. SpawnFlying scatters icons
 * around a start and sends them on to a target, while Burst throws them outward and fades them.
 * The methods for each currency choose the prefab and, for flights, the counter that PlaceOf
 * finds. Each icon has a sequence of its own, and all of them start together inside the one that
 * the caller gets back. Chests follow one another on separate sequences.
 */
#include "screens/common/CommonUI.h"

#include <glm/geometric.hpp>
#include <numbers>

#include "app/view/SoundManager.h"
#include "app/world/Universe.h"
#include "engine/base/Random.h"
#include "engine/base/Vectors.h"
#include "engine/canvas/CanvasGroup.h"
#include "engine/canvas/Image.h"
#include "engine/reflect/Describe.h"
#include "utility/presentation/Pooling.h"
#include "utility/runtime/StaticMappedMono.h"
#include "utility/triggers/EnumTrigger.h"

using Corvane::Idle::Universe;
using engine::Ease;
using engine::Ref;
using engine::SceneObject;
using engine::Sequence;
namespace Pooling = ElbrinExtra::Pooling::Pooling;

DESCRIBE(CommonUI) {
  type.Field<&CommonUI::flyingParent>("flyingParent");
  type.Field<&CommonUI::flyingParentPopup>("flyingParentPopup");
  type.Field<&CommonUI::flyingCashPrefab>("flyingCashPrefab");
  type.Field<&CommonUI::flyingGemPrefab>("flyingGemPrefab");
  type.Field<&CommonUI::flyingBizPrefab>("flyingBizPrefab");
  type.Field<&CommonUI::flyingReputationPrefab>("flyingReputationPrefab");
  type.Field<&CommonUI::flyingBlueprintPrefab>("flyingBlueprintPrefab");
  type.Field<&CommonUI::flyingTicketPrefab>("flyingTicketPrefab");
  type.Field<&CommonUI::flyingNailsPrefab>("flyingNailsPrefab");
  type.Field<&CommonUI::flyingPaintPrefab>("flyingPaintPrefab");
  type.Field<&CommonUI::flyingChestPrefab>("flyingChestPrefab");
  type.Field<&CommonUI::cashTextSpecific>("cashTextSpecific");
  type.Field<&CommonUI::gemTextSpecific>("gemTextSpecific");
  type.Field<&CommonUI::bizTextSpecific>("bizTextSpecific");
  type.Field<&CommonUI::repuTextSpecific>("repuTextSpecific");
  type.Field<&CommonUI::blueprintTargetSpecific>("blueprintTargetSpecific");
}

namespace {

engine::Random& Chance() { return engine::Random::Shared(); }

glm::vec3 PointOfDisc(float radius) {
  const float angle = Chance().Range(0.0f, 2 * std::numbers::pi_v<float>);
  // The square root spreads the points evenly over the disc; without it they would crowd in the
  // middle. A random 0.25 gives half the radius, and the disc within that holds just a quarter of
  // the area.
  return glm::vec3(std::cos(angle), std::sin(angle), 0) * (radius * std::sqrt(Chance().Value()));
}

// Turns a point of the world into the layer's own coordinates and drops the depth, so that the
// local moves start and end in the plane of the layer.
glm::vec3 FlatPlaceIn(const SceneObject& layer, glm::vec3 position) {
  const glm::vec3 local = layer.ToLocal(position);
  return {local.x, local.y, 0};
}

/// A little turned and not quite as large as the next one, and hidden until its turn comes.
SceneObject* SpawnIcon(SceneObject* original, SceneObject& layer, glm::vec3 place) {
  SceneObject* icon = CommonUI::Spawn(original, layer);
  // Place, scale, turn and activity are all set here, so an icon does not depend on what its last
  // use left behind.
  icon->SetLocalPosition(place);
  icon->SetLocalScale(glm::vec3(Chance().Range(0.8f, 1.0f)));
  // Shifts the random number to lie around zero: 0 gives -30, 0.5 no turn, and 1 gives 30.
  icon->SetLocalEuler({0, 0, (Chance().Value() - 0.5f) * 60});
  icon->SetActive(false);
  return icon;
}

// The scale is read while the sequence is built, so the icon grows from 0 to the size it has now,
// and any resizing must come before. Showing it is a step of the sequence, so the icon of a paused
// one stays hidden. The reference is tested because the icon may be gone by then.
Sequence PopUp(SceneObject& icon) {
  Sequence sequence;
  sequence.AppendCall([icon = Ref(&icon)] {
    if (icon) icon->SetActive(true);
  });
  return sequence.Append(ScaleTo(icon, icon.LocalScale(), 0.2f).From(glm::vec3(0)));
}

// Has to be the last step: anything after it would act on an icon that the pool may already have
// handed out again.
void ReturnAtTheEnd(Sequence& sequence, SceneObject& icon) {
  sequence.AppendCall([icon = Ref(&icon)] { CommonUI::Despawn(icon.Get()); });
}

void DestroyChildren(SceneObject& object) {
  // A copy of the list, so that destroying a child cannot disturb the walk.
  const std::vector<SceneObject*> children = object.Children();
  for (auto child = children.rbegin(); child != children.rend(); ++child) Destroy(*child);
}

SceneObject* Either(SceneObject* given, const Ref<SceneObject>& usual) {
  // A prefab that was given but has since been destroyed counts as none, and the usual one steps
  // in.
  return given && given->IsAlive() ? given : usual.Get();
}

}  // namespace

SceneObject* CommonUI::Spawn(SceneObject* original, SceneObject& parent) {
  return Pooling::Spawn(original, &parent);
}
void CommonUI::Despawn(SceneObject* icon) { Pooling::Despawn(icon); }

void CommonUI::OnEnable() { Universe::TicketsGiven().Set<&CommonUI::OnTicketsGiven>(this); }

/// Whatever was left in the layers by those who wrote the scene goes.
void CommonUI::OnStart() {
  DestroyChildren(*flyingParent);
  DestroyChildren(*flyingParentPopup);
}

// The event brings a number but no place, so the tickets burst out of this object.
void CommonUI::OnTicketsGiven(std::int32_t count) { SpawnFlyingTicket(count, Owner().Position()); }

// Tries the wired target, then the one remembered from an earlier flight, then a search by label,
// and at last this object's own position. What the search finds is stored through the reference,
// so later flights skip it. A miss leaves it empty, so the next flight searches again and can find
// a counter that appeared in the meantime.
glm::vec3 CommonUI::PlaceOf(const Object& specific, Object& found, std::string_view label) {
  if (specific) return specific->Position();
  if (!found) {
    const auto* labelled = ElbrinExtra::StaticMappedMono::Search(label);
    found = labelled ? &labelled->Owner() : nullptr;
  }
  return found ? found->Position() : Owner().Position();
}

// ---- flights

Sequence CommonUI::SpawnFlying(SceneObject* original, glm::vec3 start, glm::vec3 end, int count,
                               float burstRadius, bool wait, bool overPopup, const FlightCalls& calls) {
  // Runs before the first icon exists, even if the flight is to wait or the count is 0.
  if (calls.onSpawned) calls.onSpawned();
  SceneObject& layer = overPopup ? *flyingParentPopup : *flyingParent;
  const glm::vec3 from = FlatPlaceIn(layer, start), to = FlatPlaceIn(layer, end);
  Sequence all;
  // Gives the sequence a step of its own even when the count is 0 and the loop adds nothing.
  all.AppendCall([] {});
  // Shared by the sequences of all icons, which live on after this call. The first to arrive turns
  // it true and calls onReached; the rest find it true and stay quiet. With a count of 0 nobody
  // calls it.
  const auto hasReached = std::make_shared<bool>(false);
  for (int i = 0; i < count; ++i) {
    SceneObject* icon = SpawnIcon(original, layer, from);
    // Comes before PopUp reads the scale, so a size set by the callback is the one the icon grows
    // to.
    if (calls.preProcessEach) calls.preProcessEach(*icon);
    Sequence one = PopUp(*icon);
    // Drawn for each icon, so that they do not arrive all at once. A burst of 0.5 and a flight of
    // 0.4 bring an icon home after 0.9 seconds; the limits are 0.8 and 1.2. The burst starts at 0,
    // together with the growing.
    const float burst = Chance().Range(0.4f, 0.6f), flight = Chance().Range(0.4f, 0.6f);
    one.Insert(0, MoveLocalTo(*icon, from + PointOfDisc(burstRadius), burst).SetEase(Ease::OutQuart));
    one.Insert(burst, MoveLocalTo(*icon, to, flight).SetEase(Ease::InQuad));
    one.AppendCall([hasReached, onReached = calls.onReached] {
      if (!std::exchange(*hasReached, true) && onReached) onReached();
    });
    ReturnAtTheEnd(one, *icon);
    all.Insert(0, one);
  }
  // By now the icons are out of the pool but hidden. They stay so until the caller plays the
  // sequence, which alone brings them back.
  if (wait) all.Pause();
  return all;
}

Sequence CommonUI::SpawnFlyingCash(const SecuredDouble& /*amount*/, int count, glm::vec3 position, float dist,
                                   bool wait, bool overPopup) {
  // Sounds at once, even if wait holds the icons back.
  if (SoundManager* sounds = SoundManager::Instance()) sounds->PlayCoindSound();
  return SpawnFlying(flyingCashPrefab.Get(), position,
                     PlaceOf(cashTextSpecific, cashText_, "CommonUI_CashText"), count, dist, wait, overPopup);
}

Sequence CommonUI::SpawnFlyingGem(const SecuredDouble& /*amount*/, int count, glm::vec3 position, float dist,
                                  bool wait, bool overPopup) {
  if (SoundManager* sounds = SoundManager::Instance()) sounds->PlayGemSound();
  return SpawnFlying(flyingGemPrefab.Get(), position, PlaceOf(gemTextSpecific, gemText_, "CommonUI_GemText"),
                     count, dist, wait, overPopup);
}

Sequence CommonUI::SpawnFlyingBizPoint(const SecuredDouble& /*amount*/, int count, glm::vec3 position,
                                       float dist, bool wait, bool overPopup, SceneObject* original) {
  return SpawnFlying(Either(original, flyingBizPrefab), position,
                     PlaceOf(bizTextSpecific, bizText_, "CommonUI_BizPointText"), count, dist, wait,
                     overPopup);
}

Sequence CommonUI::SpawnFlyingReputation(const SecuredDouble& /*amount*/, int count, glm::vec3 position,
                                         float dist, bool wait, bool overPopup) {
  return SpawnFlying(flyingReputationPrefab.Get(), position,
                     PlaceOf(repuTextSpecific, repuText_, "CommonUI_ReputationText"), count, dist, wait,
                     overPopup);
}

Sequence CommonUI::SpawnFlyingBlueprint(int count, glm::vec3 position, float dist, bool wait,
                                        bool overPopup) {
  return SpawnFlying(flyingBlueprintPrefab.Get(), position,
                     PlaceOf(blueprintTargetSpecific, blueprintTarget_, "CommonUI_BlueprintTarget"), count,
                     dist, wait, overPopup);
}

// ---- bursts

Sequence CommonUI::Burst(SceneObject* original, int count, glm::vec3 start) {
  SceneObject& layer = *flyingParentPopup;
  const glm::vec3 middle = FlatPlaceIn(layer, start);
  Sequence all;
  all.AppendCall([] {});
  for (int i = 0; i < count; ++i) {
    const glm::vec3 offset = PointOfDisc(40);
    // A zero offset has no direction, and normalizing it would divide by zero, so such an icon
    // goes straight up.
    const glm::vec3 way = offset == glm::vec3(0) ? engine::kUp : glm::normalize(offset);
    SceneObject* icon = SpawnIcon(original, layer, middle + offset);
    const auto distance = static_cast<float>(Chance().Range(100, 250));
    Sequence one = PopUp(*icon);
    // Carries on along the line from the middle: an icon 30 to the right with a distance of 150
    // ends 180 to the right. It begins after the 0.2 seconds of growing, so a burst takes 0.9 in
    // all.
    one.Append(MoveLocalTo(*icon, middle + offset + way * distance, 0.7f).SetEase(Ease::OutQuart));
    if (auto* image = icon->Get<engine::Image>()) {
      const engine::Color color = image->GetColor();
      const auto fade = [image](float alpha) {
        // Reads the colour afresh at each step, so a tint changed on the way is kept and only the
        // alpha is overwritten.
        const engine::Color now = image->GetColor();
        image->SetColor({now.r, now.g, now.b, alpha});
      };
      // An icon used before ended its last burst with alpha 0 and would otherwise grow unseen.
      image->SetColor({color.r, color.g, color.b, 1});
      // Joined, so it fades during the move and not after it. The link ties the tween to the icon,
      // because the setter holds a bare pointer to its image.
      one.Join(engine::TweenNumber(1, 0, 0.7f, fade).SetEase(Ease::InQuart).Link(*icon));
    }
    ReturnAtTheEnd(one, *icon);
    all.Insert(0, one);
  }
  return all;
}

Sequence CommonUI::SpawnFlyingTicket(int count, glm::vec3 position, SceneObject* original) {
  return Burst(Either(original, flyingTicketPrefab), count, position);
}
Sequence CommonUI::SpawnFlyingNails(int count, glm::vec3 position, SceneObject* original) {
  return Burst(Either(original, flyingNailsPrefab), count, position);
}
Sequence CommonUI::SpawnFlyingPaint(int count, glm::vec3 position, SceneObject* original) {
  return Burst(Either(original, flyingPaintPrefab), count, position);
}

// ---- chests

void CommonUI::SpawnFlyingChests(const std::vector<Chest::Types>& chests, std::optional<glm::vec3> position) {
  // All chests are made at once, and each waits its turn inside its own sequence: the third pauses
  // for 1.3 seconds. One takes 0.2 + 0.5 + 0.25 = 0.95 seconds, so with 0.65 between the starts
  // the next appears while the last is still leaving.
  constexpr float kSecondsBetween = 0.65f, kHeight = 400;
  float wait = 0;
  for (const Chest::Types type : chests) {
    SceneObject* chest = Spawn(flyingChestPrefab.Get(), *flyingParent);
    chest->SetPosition(position.value_or(Owner().Position()));
    // Keeps a chest invisible during its pause, until it grows to full size.
    chest->SetLocalScale(glm::vec3(0));
    auto* group = chest->Get<engine::CanvasGroup>();
    // The last flight of a reused chest left its alpha at 0.
    group->SetAlpha(1);
    chest->GetInChildren<ElbrinExtra::EnumTrigger>(true)->SetEnum_Enum(type);

    // Read after SetPosition, so x and z keep the starting place. The height is a fixed one in the
    // layer's own coordinates, not a distance from the start.
    const glm::vec3 place = chest->LocalPosition();
    Sequence sequence;
    sequence.SetId(chest).Link(*chest).OnComplete([chest] { Despawn(chest); });
    sequence.AppendPause(wait).Append(ScaleTo(*chest, glm::vec3(1), 0.2f).SetEase(Ease::OutBack));
    sequence.AppendPause(0.5f).Append(MoveLocalTo(*chest, {place.x, kHeight, place.z}, 0.25f));
    sequence.Join(engine::TweenNumber(1, 0, 0.25f, [group](float alpha) { group->SetAlpha(alpha); }));
    wait += kSecondsBetween;
  }
}
