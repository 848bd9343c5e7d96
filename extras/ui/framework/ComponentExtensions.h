#pragma once
#include <algorithm>
#include <functional>
#include <vector>

#include "engine/scene/SceneObject.h"
#include "ui/framework/LifeCycleView.h"
#include "utility/runtime/GenericTypes.h"

/// Looks for components whose class derives from one that is made from a template:
/// `GetGenericComponent<LifeCycleView>(object)`
namespace Corvane::ComponentExtensions {

template <template <class...> class G> bool IsGeneric(const engine::Component* component) {
  return ElbrinExtra::ReflectionUtils::IsAssignableToGenericType<G>(*engine::See(*component).type);
}

template <template <class...> class G>
std::vector<engine::Component*> GetGenericComponents(const engine::SceneObject& object) {
  std::vector<engine::Component*> found;
  std::ranges::copy_if(object.Components(), std::back_inserter(found), IsGeneric<G>);
  return found;
}

/// The same with all objects below it.
template <template <class...> class G>
std::vector<engine::Component*> GetGenericComponentsInChildren(const engine::SceneObject& object,
                                                               bool includeInactive) {
  std::vector<engine::Component*> found = object.GetAllInChildren<engine::Component>(includeInactive);
  std::erase_if(found, std::not_fn(IsGeneric<G>));
  return found;
}

/// The first one, or null.
template <template <class...> class G>
engine::Component* GetGenericComponent(const engine::SceneObject& object) {
  const std::vector<engine::Component*> found = GetGenericComponents<G>(object);
  return found.empty() ? nullptr : found.front();
}
inline engine::Component* LifeCycleViewComponent(const engine::SceneObject& object) {
  return GetGenericComponent<LifeCycleView>(object);
}

}  // namespace Corvane::ComponentExtensions
