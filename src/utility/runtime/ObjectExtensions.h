#pragma once
#include <functional>
#include <optional>
#include <string>
#include <string_view>
#include <unordered_map>
#include <vector>

#include "engine/scene/Scenes.h"

namespace ElbrinExtra {

/// Where a look-up searches.
enum class GetDir : std::int32_t {
  Self = 0,    // the object
  Child = 1,   // the object and all below it
  Parent = 2,  // the object and all above it
};

namespace ObjectExtensions {

// ---- companions. The caller's field is the whole cache.

/// What `field` holds; while that is nothing, or was destroyed, the first T on the object of `o` or below it.
template <class T>
T* AutoGetAndCache(const engine::Component* o, engine::Ref<T>& field, bool includeInactive = false) {
  if (o && o->IsAlive() && !field) field = o->Owner().GetInChildren<T>(includeInactive);
  return field.Get();
}

/// A list of companions that is filled once, and then never searched for again.
template <class T> using CachedList = std::optional<std::vector<engine::Ref<T>>>;

namespace detail {
template <class T, class F>
const std::vector<engine::Ref<T>>& FillOnce(const engine::Component* o, CachedList<T>& field, F search) {
  static const std::vector<engine::Ref<T>> none;
  if (o && o->IsAlive() && !field) {
    const std::vector<T*> found = search(o->Owner());
    field.emplace(found.begin(), found.end());
  }
  return field ? *field : none;
}
}  // namespace detail

template <class T>
const std::vector<engine::Ref<T>>& AutoGetAndCache(const engine::Component* o, CachedList<T>& field,
                                                   bool includeInactive = false) {
  return detail::FillOnce(o, field, [includeInactive](const engine::SceneObject& object) {
    return object.GetAllInChildren<T>(includeInactive);
  });
}

namespace detail {
/// The object itself counts also while it is inactive.
template <class T> T* FindAbove(const engine::SceneObject& object, bool includeInactive) {
  T* own = object.Get<T>();
  return own ? own : object.GetInParents<T>(includeInactive);
}
}  // namespace detail

/// The same on the object or above it, the nearest first.
template <class T>
T* AutoGetParentAndCache(const engine::Component* o, engine::Ref<T>& field, bool includeInactive = false) {
  if (o && o->IsAlive() && !field) field = detail::FindAbove<T>(o->Owner(), includeInactive);
  return field.Get();
}

template <class T>
const std::vector<engine::Ref<T>>& AutoGetParentAndCache(const engine::Component* o, CachedList<T>& field,
                                                         bool includeInactive = false) {
  return detail::FillOnce(o, field, [includeInactive](const engine::SceneObject& object) {
    return object.GetAllInParents<T>(includeInactive);
  });
}

/// Any other value that is worked out once.
template <class T, class F> T& AutoIEAndCache(std::optional<T>& field, F&& getter) {
  if (!field) field = getter();
  return *field;
}

/// Searches anew each time. Above the object, inactive ones are passed over.
template <class T>
void AutoGet(const engine::Component& o, engine::Ref<T>& target, GetDir dir, bool includeInactive) {
  const engine::SceneObject& object = o.Owner();
  target = dir == GetDir::Child    ? object.GetInChildren<T>(includeInactive)
           : dir == GetDir::Parent ? detail::FindAbove<T>(object, false)
                                   : object.Get<T>();
}

template <class T> std::vector<T*> AutoGet(const engine::Component& o, GetDir dir, bool includeInactive) {
  const engine::SceneObject& object = o.Owner();
  return dir == GetDir::Child    ? object.GetAllInChildren<T>(includeInactive)
         : dir == GetDir::Parent ? object.GetAllInParents<T>(includeInactive)
                                 : object.GetAll<T>();
}

/// The first active one in the loaded scenes, or all of them.
template <class T> void AutoFind(engine::Ref<T>& target) {
  target = engine::Scenes::Current().FindFirst<T>();
}
template <class T> void AutoFind(std::vector<engine::Ref<T>>& targets) {
  const auto found = engine::Scenes::Current().FindAll<T>();
  targets.assign(found.begin(), found.end());
}

template <class T> T* GetOrAddComponent(engine::SceneObject& object) {
  T* found = object.Get<T>();
  return found ? found : object.Add<T>();
}

// ---- what is called again and again. It belongs to `c`, and ends with it without a call.

/// Calls `call(t, step)` at once with zeros, then after each `interval` (each frame when that is 0) with the
/// time that passed in all and since the call before. At `duration`, unless that is 0 or less, `doneCall`
/// comes in its place.
engine::RoutineHandle QURNRepeatCall(engine::Component& c, std::function<void(float t, float step)> call,
                                     float duration, float interval, bool realtime = false,
                                     std::function<void()> doneCall = {});
engine::Routine RepeatCallRoutine(std::function<void(float t, float step)> call, float duration,
                                  float interval, bool realtime, std::function<void()> doneCall);

// ---- hierarchy

void DoDeep(engine::Transform& parent, const std::function<void(engine::Transform&)>& action,
            bool parentFirst = true);
void SetLayer(engine::SceneObject& object, int layer);
void ResetToIdentity(engine::Transform& t, bool withScale);
/// By the engine's look-up below `parent`, else below its children in turn.
engine::Transform* FindDeep(const engine::Transform& parent, std::string_view name);
engine::Transform* GetOrCreateChildTransform(engine::Transform& parent, std::string_view name);
engine::Transform* GetOrCreateChildTransform(engine::Component& parent, std::string_view name);

/// Destroys the children that `pred` accepts, the last first: at once, or at the end of the frame.
void ClearChildren(engine::Transform& t, bool immediate = false,
                   const std::function<bool(engine::Transform&)>& pred = {});

/// Destroys every object that carries a T, from `t` downwards, the last first.
template <class T> void ClearChildrenOfType(engine::Transform& t, bool immediate = false) {
  const auto found = t.GetAllInChildren<T>(true);
  for (auto one = found.rbegin(); one != found.rend(); ++one) {
    auto* component = dynamic_cast<engine::Component*>(*one);
    if (!component->IsAlive()) continue;  // its object carried two, or stood below another
    immediate ? Destroy(&component->Owner()) : DestroyLater(&component->Owner());
  }
}

/// The names from below `parent` down to `child`, with "/" between; nothing when it does not stand there.
std::optional<std::string> GetPathFrom(const engine::Transform* child, const engine::Transform* parent,
                                       bool includeRoot, bool includeChild);
/// How many steps up `parent` is; -1 when it is not above `child`.
int GetDepthFrom(const engine::Transform* child, const engine::Transform* parent);
/// The path of the object and of each one below it.
std::unordered_map<const engine::Transform*, std::string> GetChildPathDictionary(
    const engine::Transform& transform, std::string_view separator = "/", bool appendRoot = false);

}  // namespace ObjectExtensions
}  // namespace ElbrinExtra
