#pragma once
#include <glm/gtc/quaternion.hpp>
#include <glm/mat4x4.hpp>
#include <glm/vec3.hpp>
#include <string>
#include <string_view>
#include <vector>

#include "engine/object/Event.h"
#include "engine/scene/Component.h"

namespace engine {

class Scene;
class SceneObject;

/// Scene objects in order. Removing any one of them takes the same short time.
class ObjectList {
 public:
  const std::vector<SceneObject*>& Read() const;
  void Add(SceneObject* object);
  void Remove(SceneObject* object);
  void Move(SceneObject* object, int index);

 private:
  void Renumber(std::size_t from);
  std::vector<SceneObject*> objects_;
  std::size_t holes_ = 0;
};

/// A thing in a scene: a name, a place in the hierarchy, a pose, and components that make it what it is.
class SceneObject final : public Object {
 public:
  const std::string& Name() const { return name_; }
  void SetName(std::string_view name) { name_ = name; }
  std::string ToString() const override;
  int layer = 0;

  bool ActiveSelf() const { return activeSelf_; }
  bool IsActive() const { return active_; }  // with all above it
  void SetActive(bool active);
  Event<bool> ActiveChanged;                // of IsActive
  Event<> Destroyed;                        // its components have ended, it still reads as alive
  bool HasEnded() const { return ended_; }  // Destroyed was raised, or is just now

  // ---- hierarchy
  SceneObject* Parent() const { return parent_; }
  SceneObject& Root();
  Scene* GetScene() const { return scene_; }
  /// In sibling order. Copy it before you change it.
  const std::vector<SceneObject*>& Children() const { return children_.Read(); }
  /// The last among the new siblings; null makes it a root of its scene.
  void SetParent(SceneObject* parent, bool keepWorldPose = true);
  int SiblingIndex() const;
  void SetSiblingIndex(int index);
  bool IsChildOf(const SceneObject& above) const;  // or that object itself
  /// Below this one, by a path of names such as "body/left arm".
  SceneObject* Find(std::string_view path) const;

  // ---- components. T is a class, an abstract class or an interface.
  /// `setup` fills the new component's fields before it wakes.
  template <class T, class F> T* Add(F&& setup) {
    T* component = NewObject<T>();
    setup(*component);
    Attach(*this, component);
    return component;
  }
  template <class T> T* Add() {
    return Add<T>([](T&) {});
  }
  const std::vector<Component*>& Components() const { return components_; }

  template <class T> T* Get() const {
    for (Component* component : components_) {
      if (T* found = Cast<T>(component)) return found;
    }
    return nullptr;
  }
  template <class T> std::vector<T*> GetAll() const {
    std::vector<T*> found;
    Collect(found);
    return found;
  }
  /// On this object, then below it, depth first in sibling order.
  template <class T> T* GetInChildren(bool includeInactive = false) const {
    if (!active_ && !includeInactive) return nullptr;
    if (T* found = Get<T>()) return found;
    for (SceneObject* child : Children()) {
      if (T* found = child->GetInChildren<T>(includeInactive)) return found;
    }
    return nullptr;
  }
  template <class T> std::vector<T*> GetAllInChildren(bool includeInactive = false) const {
    std::vector<T*> found;
    CollectBelow(found, includeInactive);
    return found;
  }
  /// On this object, then above it, the nearest first.
  template <class T> T* GetInParents(bool includeInactive = false) const {
    for (const SceneObject* object = this; object; object = object->parent_) {
      if (!object->active_ && !includeInactive) continue;
      if (T* found = object->Get<T>()) return found;
    }
    return nullptr;
  }
  template <class T> std::vector<T*> GetAllInParents(bool includeInactive = false) const {
    std::vector<T*> found;
    for (const SceneObject* object = this; object; object = object->parent_) {
      if (object->active_ || includeInactive) object->Collect(found);
    }
    return found;
  }

  // ---- pose
  glm::vec3 LocalPosition() const { return localPosition_; }
  glm::quat LocalRotation() const { return localRotation_; }
  glm::vec3 LocalScale() const { return localScale_; }
  glm::vec3 LocalEuler() const;
  void SetLocalPosition(glm::vec3 position);
  void SetLocalRotation(const glm::quat& rotation);
  void SetLocalScale(glm::vec3 scale);
  void SetLocalEuler(glm::vec3 degrees);

  glm::vec3 Position() const { return glm::vec3(LocalToWorld()[3]); }
  const glm::quat& Rotation() const;
  glm::vec3 Euler() const;
  glm::vec3 LossyScale() const;  // as near as a scale comes to what turned parents make of it
  void SetPosition(glm::vec3 position);
  void SetRotation(const glm::quat& rotation);
  void SetEuler(glm::vec3 degrees);
  void SetPose(glm::vec3 position, const glm::quat& rotation);

  glm::vec3 Right() const { return Rotation() * glm::vec3(1, 0, 0); }
  glm::vec3 Up() const { return Rotation() * glm::vec3(0, 1, 0); }
  glm::vec3 Forward() const { return Rotation() * glm::vec3(0, 0, 1); }

  glm::mat4 LocalToParent() const;
  const glm::mat4& LocalToWorld() const;
  glm::mat4 WorldToLocal() const { return glm::inverse(LocalToWorld()); }
  // Points are moved, turned and scaled, vectors turned and scaled, directions only turned.
  glm::vec3 ToWorld(glm::vec3 point) const { return glm::vec3(LocalToWorld() * glm::vec4(point, 1)); }
  glm::vec3 ToLocal(glm::vec3 point) const { return glm::vec3(WorldToLocal() * glm::vec4(point, 1)); }
  glm::vec3 VectorToWorld(glm::vec3 vector) const { return glm::vec3(LocalToWorld() * glm::vec4(vector, 0)); }
  glm::vec3 VectorToLocal(glm::vec3 vector) const { return glm::vec3(WorldToLocal() * glm::vec4(vector, 0)); }
  glm::vec3 DirectionToWorld(glm::vec3 direction) const { return Rotation() * direction; }
  glm::vec3 DirectionToLocal(glm::vec3 direction) const { return glm::inverse(Rotation()) * direction; }

 private:
  friend class ObjectList;
  friend class Component;
  friend class Runtime;
  friend class Scenes;
  friend SceneObject* Spawn(std::string_view name, SceneObject* parent, bool active);
  friend SceneObject* Spawn(std::string_view name, Scene& scene, bool active);
  friend void Attach(SceneObject& object, Component* component);
  friend void Destroy(SceneObject* object);
  friend void Destroy(Component* component);

  explicit SceneObject(std::string_view name) : name_(name) {}

  template <class T> static T* Cast(Component* component) {
    if constexpr (std::is_same_v<T, Component>) {
      return component;
    } else if constexpr (std::is_final_v<T> && requires { static_cast<T*>(component); }) {
      return &typeid(*component) == &typeid(T) ? static_cast<T*>(component) : nullptr;  // much quicker
    } else {
      return dynamic_cast<T*>(component);
    }
  }
  template <class T> void Collect(std::vector<T*>& found) const {
    for (Component* component : components_) {
      if (T* one = Cast<T>(component)) found.push_back(one);
    }
  }
  template <class T> void CollectBelow(std::vector<T*>& found, bool includeInactive) const {
    if (!active_ && !includeInactive) return;
    Collect(found);
    for (SceneObject* child : Children()) child->CollectBelow(found, includeInactive);
  }

  void Refresh(bool parentActive);
  void MarkMoved();
  void TellHierarchyChanged();
  void SetScene(Scene* scene);
  ObjectList& Siblings() const;
  void EndAll();
  void BuryAll();

  std::string name_;
  SceneObject* parent_ = nullptr;
  Scene* scene_ = nullptr;
  ObjectList children_;
  std::uint32_t sibling_ = 0;  // its index among its siblings
  std::vector<Component*> components_;
  bool activeSelf_ = true, active_ = false, dying_ = false, ended_ = false;

  glm::vec3 localPosition_{0}, localScale_{1};
  glm::quat localRotation_{1, 0, 0, 0};
  // The world pose, worked out when it is asked for. While it is stale, so is that of all below.
  mutable bool stale_ = true;
  mutable glm::quat rotation_{1, 0, 0, 0};
  mutable glm::mat4 localToWorld_{1};
  void UpdatePose() const;
};

using Transform = SceneObject;

/// A new empty object: the last child of `parent`, or the last root of the active scene.
SceneObject* Spawn(std::string_view name, SceneObject* parent = nullptr, bool active = true);
/// The same as a root of that scene.
SceneObject* Spawn(std::string_view name, Scene& scene, bool active = true);

/// At once: it and all below it are disabled, then ended, before this returns.
void Destroy(SceneObject* object);
/// At the end of the frame; until then it is alive, listed and findable.
void DestroyLater(SceneObject* object);

}  // namespace engine
