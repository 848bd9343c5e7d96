#pragma once
#include <vector>

#include "engine/reflect/Type.h"
#include "engine/scene/Component.h"

class AStorage;

/// Some storages between which somebody may choose.
class StoragePack : public engine::Component {
  DESCRIBED(StoragePack, engine::Component)

 public:
  std::vector<engine::Ref<AStorage>> storages;
  const std::vector<engine::Ref<AStorage>>& Storages() const { return storages; }
};
