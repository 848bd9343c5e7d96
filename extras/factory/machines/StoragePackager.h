#pragma once
#include <vector>

#include "engine/reflect/Type.h"
#include "engine/scene/Component.h"

class AStorage;
class PackageMapping;

/// Fills a storage of the world with a mix of goods, for whoever sets up a scene.
class StoragePackager : public engine::Component {
  DESCRIBED(StoragePackager, engine::Component)

 public:
  enum class StorageTarget : std::int32_t { Forest = 0, Raw = 1, Decanted = 2, Selling = 3 };
  friend DESCRIBED_ENUM(StorageTarget, Forest, Raw, Decanted, Selling);
  struct Entry {
    DESCRIBED(Entry)
    engine::Ref<PackageMapping> mapping;
    std::int32_t count = 1;
  };

  engine::Ref<AStorage> storage;  // none: one of the world's
  StorageTarget targetType = StorageTarget::Forest;
  std::int32_t index = 0;  // among those; behind the last it is that one
  std::vector<Entry> entries;

  void DoPackage();

 private:
  AStorage* Target() const;
};
