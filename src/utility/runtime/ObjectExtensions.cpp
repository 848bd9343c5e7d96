#include "utility/runtime/ObjectExtensions.h"

#include <algorithm>

#include "engine/time/FrameTime.h"

using namespace engine;

namespace ElbrinExtra {

// ---- what is called again and again

Routine ObjectExtensions::RepeatCallRoutine(std::function<void(float, float)> call, float duration,
                                            float interval, bool realtime, std::function<void()> doneCall) {
  float t = 0, step = 0;
  for (;;) {
    if (call) call(t, step);
    if (!(interval > 0)) {
      co_await NextFrame();
    } else if (realtime) {
      co_await RealSeconds(interval);
    } else {
      co_await Seconds(interval);
    }
    step = std::max(interval, realtime ? Time().realDelta : Time().delta);
    if (duration > 0 && step >= duration - t) break;
    t += step;
  }
  if (doneCall) doneCall();
}

RoutineHandle ObjectExtensions::QURNRepeatCall(Component& c, std::function<void(float, float)> call,
                                               float duration, float interval, bool realtime,
                                               std::function<void()> doneCall) {
  return c.StartRoutine(
      RepeatCallRoutine(std::move(call), duration, interval, realtime, std::move(doneCall)));
}

// ---- hierarchy

void ObjectExtensions::DoDeep(Transform& parent, const std::function<void(Transform&)>& action,
                              bool parentFirst) {
  if (!action) return;
  if (parentFirst) action(parent);
  const std::vector<Transform*> children = parent.Children();
  for (Transform* child : children) DoDeep(*child, action, parentFirst);
  if (!parentFirst) action(parent);
}

void ObjectExtensions::SetLayer(SceneObject& object, int layer) {
  DoDeep(object, [layer](Transform& one) { one.layer = layer; });
}

void ObjectExtensions::ResetToIdentity(Transform& t, bool withScale) {
  t.SetLocalPosition({0, 0, 0});
  t.SetLocalRotation({1, 0, 0, 0});
  if (withScale) t.SetLocalScale({1, 1, 1});
}

Transform* ObjectExtensions::FindDeep(const Transform& parent, std::string_view name) {
  if (Transform* found = parent.Find(name)) return found;
  for (Transform* child : parent.Children()) {
    if (Transform* found = FindDeep(*child, name)) return found;
  }
  return nullptr;
}

Transform* ObjectExtensions::GetOrCreateChildTransform(Transform& parent, std::string_view name) {
  Transform* found = parent.Find(name);
  return found ? found : Spawn(name, &parent);
}

Transform* ObjectExtensions::GetOrCreateChildTransform(Component& parent, std::string_view name) {
  return GetOrCreateChildTransform(parent.Owner(), name);
}

void ObjectExtensions::ClearChildren(Transform& t, bool immediate,
                                     const std::function<bool(Transform&)>& pred) {
  const std::vector<Transform*> children = t.Children();
  for (auto child = children.rbegin(); child != children.rend(); ++child) {
    if (!(*child)->IsAlive() || (pred && !pred(**child))) continue;
    immediate ? Destroy(*child) : DestroyLater(*child);
  }
}

std::optional<std::string> ObjectExtensions::GetPathFrom(const Transform* child, const Transform* parent,
                                                         bool includeRoot, bool includeChild) {
  if (GetDepthFrom(child, parent) < 0) return std::nullopt;
  std::string path;
  for (const Transform* at = child;; at = at->Parent()) {
    const bool included = at == parent ? includeRoot : at != child || includeChild;
    if (included) path = path.empty() ? at->Name() : at->Name() + "/" + path;
    if (at == parent) return path;
  }
}

int ObjectExtensions::GetDepthFrom(const Transform* child, const Transform* parent) {
  int depth = 0;
  for (const Transform* at = parent ? child : nullptr; at; at = at->Parent(), ++depth) {
    if (at == parent) return depth;
  }
  return -1;
}

std::unordered_map<const Transform*, std::string> ObjectExtensions::GetChildPathDictionary(
    const Transform& transform, std::string_view separator, bool appendRoot) {
  std::unordered_map<const Transform*, std::string> paths;
  const std::function<void(const Transform&, const std::string&)> add = [&](const Transform& at,
                                                                            const std::string& path) {
    const std::string before = path.empty() ? path : path + std::string(separator);
    for (const Transform* child : at.Children()) add(*child, before + child->Name());
    paths.emplace(&at, path);
  };
  add(transform, appendRoot ? transform.Name() : std::string());
  return paths;
}

}  // namespace ElbrinExtra
