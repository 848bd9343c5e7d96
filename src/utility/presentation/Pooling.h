#pragma once
#include <string>
#include <unordered_map>
#include <vector>

#include "engine/reflect/Type.h"
#include "engine/scene/SceneObject.h"

// Copies of templates that are parked in place of being destroyed, and handed out again.

namespace ElbrinExtra::Pooling {

/// What a pooled object may hear of.
class IPoolee {
 public:
  virtual void OnPoolInstantiated() = 0;  // it was made
  virtual void OnPooled() = 0;            // it was parked
  virtual void OnUnpooled() = 0;          // it is used again

 protected:
  ~IPoolee() = default;
};

/// The copies of one template.
class Pool final : public engine::Component {
  DESCRIBED(Pool, engine::Component)
 public:
  engine::Object* Template() const { return template_.Get(); }
  void SetTemplate(engine::Object* object) { template_ = object; }
  int PooledCount() const { return static_cast<int>(pooleds_.size()); }
  int InstancedCount() const { return static_cast<int>(instances_.size()); }
  bool IsInstance(engine::Object& object) const { return instances_.count(&object) != 0; }

  /// Parks a copy; one that is parked already stays as it is.
  void PoolInstance(engine::Object& object);
  /// The copy that was parked last, if it suits `isWanted`.
  engine::Object* UnpoolInstance(engine::Transform* parent, bool (*isWanted)(engine::Object*));
  engine::Object* CreateInstance(engine::Transform* parent);
  /// Destroys what is parked, or everything. Says whether there was anything.
  bool Clear(bool includeInstanceds);

 private:
  engine::Ref<engine::Object> template_;
  std::vector<engine::Ref<engine::Object>> pooleds_;                 // the one parked last at the end
  std::unordered_map<engine::Ref<engine::Object>, bool> instances_;  // whether each is parked
};

/// Marks the object above all pools.
class PoolDebugger final : public engine::Component {
  DESCRIBED(PoolDebugger, engine::Component)
};

/// The service itself. A template is a scene object or a component; a copy of a component comes with its
/// object.
namespace Pooling {

/// Null until something is spawned.
engine::Transform* PoolsParent();
/// Every pool ever made, in that order.
const std::vector<engine::Ref<Pool>>& Pools();
Pool* GetOrCreatePool(engine::Object& object, bool isTemplate);

engine::Object* SpawnObject(engine::Object* original, engine::Transform* parent,
                            bool (*isWanted)(engine::Object*));

/// The copy as a T; null when the template is none. It keeps the pose in the world that it had when it was
/// parked; a new one takes the template's.
template <class T> T* SpawnAs(engine::Object* original, engine::Transform* parent = nullptr) {
  const auto isWanted = [](engine::Object* object) { return dynamic_cast<T*>(object) != nullptr; };
  return dynamic_cast<T*>(SpawnObject(original, parent, isWanted));
}
template <class T> T* Spawn(T* original, engine::Transform* parent = nullptr) {
  return SpawnAs<T>(original, parent);
}

/// False when no pool made it.
bool Despawn(engine::Object* object);
void DespawnOrDestroy(engine::Object* object);
bool ClearPool(engine::Object* original, bool includeInstanceds);

}  // namespace Pooling
}  // namespace ElbrinExtra::Pooling
