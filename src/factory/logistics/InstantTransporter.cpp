#include "factory/logistics/InstantTransporter.h"

#include <stdexcept>

#include "engine/reflect/Describe.h"
#include "factory/logistics/AStorage.h"

DESCRIBE(InstantTransporter) {
  type.Field<&InstantTransporter::src>("src");
  type.Field<&InstantTransporter::dst>("dst");
}
DESCRIBE(ImmediateTransporter) {
  type.Field<&ImmediateTransporter::srcObject>("srcObject");
  type.Field<&ImmediateTransporter::dstObject>("dstObject");
}

IStorage* InstantTransporter::Src() const { return src.Get(); }
IStorage* InstantTransporter::Dst() const { return dst.Get(); }

std::pair<IStorage*, IStorage*> InstantTransporter::Choose() const {
  const bool isPossible =
      src && dst && src->CanRequest(StorageAction::Pop) && dst->CanRequest(StorageAction::Push);
  return isPossible ? std::pair(Src(), Dst()) : std::pair<IStorage*, IStorage*>();
}

void ImmediateTransporter::OnStart() {
  if (srcObject) src_ = srcObject->Get<IStorage>();
  if (dstObject) dst_ = dstObject->Get<IStorage>();
}

void ImmediateTransporter::Setup(IStorageData* /*data*/) {
  throw std::logic_error("an ImmediateTransporter has no load");
}

std::pair<IStorage*, IStorage*> ImmediateTransporter::Choose() const {
  const IStorageData *from = src_ ? src_->Data() : nullptr, *to = dst_ ? dst_->Data() : nullptr;
  if (!from || !to || from->Count() <= 0 || to->Capacity() <= to->Count()) return {};
  return {src_.Get(), dst_.Get()};
}
