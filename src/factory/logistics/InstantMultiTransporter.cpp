#include "factory/logistics/InstantMultiTransporter.h"

#include "engine/reflect/Describe.h"
#include "factory/logistics/AStorage.h"
#include "factory/logistics/StoragePack.h"

DESCRIBE(InstantMultiTransporter) {
  type.Field<&InstantMultiTransporter::srcPack>("srcPack");
  type.Field<&InstantMultiTransporter::dstPack>("dstPack");
}
DESCRIBE(InstantTransporter) {
  type.Field<&InstantTransporter::src>("src");
  type.Field<&InstantTransporter::dst>("dst");
}

namespace {

/// The first of the best that can serve the action; null if none can.
template <class F> AStorage* Choose(const StoragePack& pack, StorageAction action, F isBetter) {
  AStorage* best = nullptr;
  for (const auto& storage : pack.Storages()) {
    if (!storage || !storage->CanRequest(action)) continue;
    if (!best || isBetter(storage->NetCount(), best->NetCount())) best = storage.Get();
  }
  return best;
}

}  // namespace

std::pair<AStorage*, AStorage*> InstantMultiTransporter::Choose() const {
  if (!srcPack || !dstPack) return {};
  AStorage* from = ::Choose(*srcPack, StorageAction::Pop, std::greater());
  return {from, from ? ::Choose(*dstPack, StorageAction::Push, std::less()) : nullptr};
}

std::pair<AStorage*, AStorage*> InstantTransporter::Choose() const {
  const bool isPossible =
      src && dst && src->CanRequest(StorageAction::Pop) && dst->CanRequest(StorageAction::Push);
  return isPossible ? std::pair(src.Get(), dst.Get()) : std::pair<AStorage*, AStorage*>();
}
