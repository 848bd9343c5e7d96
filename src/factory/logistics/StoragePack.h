#pragma once
#include <vector>

#include "engine/reflect/Type.h"
#include "engine/scene/Component.h"

class IStorage;
enum class StorageAction : std::int32_t;

/// The fullest to take from, or the emptiest to bring to; of equal ones the first. Null when none can serve.
IStorage* ChooseStorage(const std::vector<IStorage*>& storages, StorageAction action);

/// Some storages between which somebody may choose: those of a few objects, and others that come and go.
class StoragePack : public engine::Component {
  DESCRIBED(StoragePack, engine::Component)

 public:
  bool includeInactiveChilds = true;
  bool excludeInactives = false;  // only storages that are at work right now
  /// Storages, or components beside storages, or scene objects with storages on and below them.
  std::vector<engine::Ref<engine::Object>> objects;

  /// Those of the objects, which are looked up once.
  std::vector<IStorage*> StaticStorages() const;
  /// Those that were added.
  std::vector<IStorage*> DynamicStorages() const;
  /// First the ones, then the others.
  std::vector<IStorage*> Storages() const;
  // False when there is nothing to add or to remove.
  bool AddStorage(IStorage& storage);
  bool RemoveStorage(const IStorage& storage);
  void ResetAllStorages();
  void ResetStaticStorages() { isSearched_ = false; }

 private:
  using List = std::vector<engine::Ref<IStorage>>;
  std::vector<IStorage*> Present(const List& storages) const;
  mutable List staticStorages_;
  mutable bool isSearched_ = false;
  List dynamicStorages_;
};

/// Those between which it lets choose; without a pack there are none.
std::vector<IStorage*> StoragesOf(const engine::Ref<StoragePack>& pack);
