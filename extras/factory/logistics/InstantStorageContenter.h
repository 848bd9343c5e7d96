#pragma once
#include "engine/reflect/Type.h"
#include "engine/scene/Component.h"
#include "model/values/SecuredDouble.h"

class AStorage;
class ATreeSpecies;
class PackageMapping;

/// Fills and empties a storage at a word, for whoever sets up a scene.
class InstantStorageContenter : public engine::Component {
  DESCRIBED(InstantStorageContenter, engine::Component)

 public:
  engine::Ref<ATreeSpecies> treeSpecies;
  engine::Ref<PackageMapping> mapping;
  SecuredDouble value = 1;
  engine::Ref<AStorage> manualStorage;  // none: the first one on its object or below

  AStorage* Storage() const;
  void Fill();
  void AddOne(bool sort);
  void EditorAddOne() { AddOne(true); }
  void RemoveOne();
  void Clear();

 private:
  mutable engine::Ref<AStorage> storage_;
};
