#pragma once
#include "engine/reflect/Type.h"
#include "engine/scene/SceneObject.h"
#include "utility/runtime/IUpdatee.h"

class AStorage;
class IPackage;

/// The shadow below a pile, as large as its lowest layer. It stands at the foot of the pile.
class StorageShadow : public engine::Component, public ElbrinExtra::IIntervalUpdatee {
  DESCRIBED(StorageShadow, engine::Component)

 public:
  engine::Ref<AStorage> storage;
  float scale = 1.03f;                        // beside the goods
  engine::Ref<engine::Transform> quadShadow;  // shows it: 1 by 1 in x and z

  AStorage* Storage() const { return storage.Get(); }
  void Setup(AStorage& st);
  /// Fits it to the pile as it is now.
  void Refresh();

  void OnWake() override;
  void OnEnable() override;
  void OnDisable() override;
  void DoUpdateInterval(ElbrinExtra::IntervalUpdate& entry) override;

 private:
  void FitTo(const std::vector<const IPackage*>& layer);

  std::size_t shadowed_ = 0;  // packages under which it lies
};
