#include "utility/presentation/Pooling.h"

#include <algorithm>

#include "engine/content/Instantiate.h"
#include "engine/object/Static.h"
#include "engine/reflect/Describe.h"
#include "engine/scene/Scenes.h"
#include "utility/core/MakeRoom.h"
#include "utility/runtime/Logger.h"
#include "utility/runtime/ObjectUtils.h"

using namespace engine;

namespace ElbrinExtra::Pooling {
namespace {

constexpr std::string_view kTag = "ElbrinExtra.Pooling.Pooling";

struct AllPools {
  std::vector<Ref<Pool>> pools;
  Ref<Transform> parent;
};

template <void (IPoolee::*notice)()> void Tell(Object& object) {
  if (auto* poolee = dynamic_cast<IPoolee*>(&object)) (poolee->*notice)();
}

void DestroyWhole(Object& object) {
  if (SceneObject* whole = ObjectUtils::GetGameObject(&object)) {
    Destroy(whole);
  } else if (auto* asset = dynamic_cast<Asset*>(&object)) {
    Destroy(asset);
  }
}

bool IsDestroyed(const std::pair<const Ref<Object>, bool>& instance) { return !instance.first; }

Pool* CreatePool(Object& original) {
  AllPools& all = Static<AllPools>();
  if (!all.parent) {
    SceneObject* root = Spawn("QE_Pools", nullptr, false);
    root->Add<PoolDebugger>();
    Scenes::Current().KeepAcrossLoads(root);
    all.parent = root;
  }
  Pool* pool = Spawn("QE_Pool_" + original.ToString(), all.parent.Get())->Add<Pool>();
  pool->SetTemplate(&original);
  all.pools.emplace_back(pool);
  return pool;
}

}  // namespace

DESCRIBE(Pool) {}
DESCRIBE(PoolDebugger) {}

// ---- Pool

void Pool::PoolInstance(Object& object) {
  bool& isParked = instances_[&object];
  if (std::exchange(isParked, true)) return;
  if (SceneObject* whole = ObjectUtils::GetGameObject(&object)) {
    whole->SetActive(false);
    whole->SetParent(&Owner());
  }
  if (!object.IsAlive()) return;  // it ended itself when it was switched off
  pooleds_.emplace_back(&object);
  Tell<&IPoolee::OnPooled>(object);
}

Object* Pool::UnpoolInstance(Transform* parent, bool (*isWanted)(Object*)) {
  const auto parked = std::find_if(pooleds_.rbegin(), pooleds_.rend(),
                                   [&](const Ref<Object>& one) { return !one || isWanted(one.Get()); });
  if (parked == pooleds_.rend()) return nullptr;
  Object* object = parked->Get();
  pooleds_.erase(std::next(parked).base());
  if (!object) return nullptr;  // somebody else has destroyed it: a new one is made
  instances_[object] = false;
  if (SceneObject* whole = ObjectUtils::GetGameObject(object)) {
    whole->SetParent(parent);
    if (!parent) Scenes::Current().Move(whole, *Scenes::Current().Active());
    whole->SetActive(true);
  }
  Tell<&IPoolee::OnUnpooled>(*object);
  return object;
}

Object* Pool::CreateInstance(Transform* parent) {
  Object* object = InstantiateAny(*template_, parent);
  if (!object) return nullptr;
  MakeRoom(instances_, IsDestroyed);  // some have ended with their world
  instances_[object] = false;
  Tell<&IPoolee::OnPoolInstantiated>(*object);
  return object;
}

bool Pool::Clear(bool includeInstanceds) {
  bool hasDestroyed = false;
  const auto destroy = [&hasDestroyed](const Ref<Object>& object) {
    if (!object) return;
    DestroyWhole(*object);
    hasDestroyed = true;
  };
  for (const Ref<Object>& parked : std::exchange(pooleds_, {})) destroy(parked);
  std::erase_if(instances_, IsDestroyed);
  if (includeInstanceds) {
    for (const auto& instance : std::exchange(instances_, {})) destroy(instance.first);
  }
  return hasDestroyed;
}

// ---- the service

Transform* Pooling::PoolsParent() { return Static<AllPools>().parent.Get(); }
const std::vector<Ref<Pool>>& Pooling::Pools() { return Static<AllPools>().pools; }

Pool* Pooling::GetOrCreatePool(Object& object, bool isTemplate) {
  for (const Ref<Pool>& pool : Pools()) {
    if (pool && (isTemplate ? pool->Template() == &object : pool->IsInstance(object))) return pool.Get();
  }
  return isTemplate ? CreatePool(object) : nullptr;
}

Object* Pooling::SpawnObject(Object* original, Transform* parent, bool (*isWanted)(Object*)) {
  if (!original || !original->IsAlive()) {
    Logger::Error(kTag, "Cannot find or create pool for {0}", "nothing");
    return nullptr;
  }
  Pool* pool = GetOrCreatePool(*original, true);
  if (Object* parked = pool->UnpoolInstance(parent, isWanted)) return parked;
  return isWanted(original) ? pool->CreateInstance(parent) : nullptr;
}

bool Pooling::Despawn(Object* object) {
  Pool* pool = object && object->IsAlive() ? GetOrCreatePool(*object, false) : nullptr;
  if (!pool) return false;
  if (object == pool->Template()) {
    Logger::Error(object, kTag, "{0} is the template of a pool, which cannot be despawned",
                  object->ToString());
    return false;
  }
  pool->PoolInstance(*object);
  return true;
}

void Pooling::DespawnOrDestroy(Object* object) {
  if (!object || !object->IsAlive() || Despawn(object)) return;
  if (SceneObject* whole = ObjectUtils::GetGameObject(object)) {
    DestroyLater(whole);
  } else if (auto* asset = dynamic_cast<Asset*>(object)) {
    Destroy(asset);
  }
}

bool Pooling::ClearPool(Object* original, bool includeInstanceds) {
  return original && original->IsAlive() && GetOrCreatePool(*original, true)->Clear(includeInstanceds);
}

}  // namespace ElbrinExtra::Pooling
