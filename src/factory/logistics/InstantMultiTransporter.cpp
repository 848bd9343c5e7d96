#include "factory/logistics/InstantMultiTransporter.h"

#include <stdexcept>

#include "engine/reflect/Describe.h"
#include "factory/logistics/CommonStorage.h"
#include "factory/logistics/StackStorageDataMono.h"
#include "factory/logistics/StoragePack.h"
#include "utility/runtime/ObjectExtensions.h"

DESCRIBE(InstantMultiTransporter) {
  type.Field<&InstantMultiTransporter::srcPack>("srcPack");
  type.Field<&InstantMultiTransporter::dstPack>("dstPack");
}
DESCRIBE(InstantTransporter) {
  type.Field<&InstantTransporter::src>("src");
  type.Field<&InstantTransporter::dst>("dst");
}
DESCRIBE(ImmediateTransporter) {
  type.Field<&ImmediateTransporter::srcObject>("srcObject");
  type.Field<&ImmediateTransporter::dstObject>("dstObject");
}

namespace {

std::vector<IStorage*> StoragesOf(const engine::Ref<StoragePack>& pack) {
  return pack ? pack->Storages() : std::vector<IStorage*>();
}
IStorage* FirstOf(const std::vector<IStorage*>& storages) {
  return storages.empty() ? nullptr : storages.front();
}

}  // namespace

// ---- between some storages

std::vector<IStorage*> InstantMultiTransporter::Srcs() const { return StoragesOf(srcPack); }
std::vector<IStorage*> InstantMultiTransporter::Dsts() const { return StoragesOf(dstPack); }
IStorage* InstantMultiTransporter::Src() const { return FirstOf(Srcs()); }
IStorage* InstantMultiTransporter::Dst() const { return FirstOf(Dsts()); }

std::pair<IStorage*, IStorage*> InstantMultiTransporter::Choose() const {
  IStorage* from = ChooseStorage(Srcs(), StorageAction::Pop);
  return {from, from ? ChooseStorage(Dsts(), StorageAction::Push) : nullptr};
}

InstantMultiTransporter* InstantMultiTransporter::Create(const std::string& label) {
  return engine::Spawn(label)->Add<InstantMultiTransporter>();
}

InstantMultiTransporter* InstantMultiTransporter::CreateAndTransport(const std::vector<IPackage*>& packages,
                                                                     const std::vector<IStorage*>& dst,
                                                                     bool destroyOnDone) {
  InstantMultiTransporter* transporter = Create();
  engine::SceneObject& object = transporter->Owner();
  auto* data = object.Add<StackStorageDataMono>();
  data->capacity = static_cast<float>(packages.size());
  auto* storage = object.Add<QuickStackStorage>([&object](QuickStackStorage& one) {
    one.pkgsParent = engine::Spawn("pkgs", &object, false);  // unseen until they fly
  });
  storage->Setup(data);
  for (IPackage* package : packages) storage->Push(*package);
  storage->Sort();
  transporter->srcPack = object.Add<StoragePack>();
  transporter->srcPack->AddStorage(*storage);
  transporter->dstPack = object.Add<StoragePack>();
  for (IStorage* one : dst) transporter->dstPack->AddStorage(*one);
  if (destroyOnDone) {
    const auto isDone = [data, transporter] { return data->Packages().empty() && !transporter->IsBusy(); };
    ElbrinExtra::ObjectExtensions::QURNWait(*transporter, engine::Until(isDone),
                                            [&object] { Destroy(&object); });
  }
  return transporter;
}

// ---- between two

IStorage* InstantTransporter::Src() const { return src.Get(); }
IStorage* InstantTransporter::Dst() const { return dst.Get(); }

std::pair<IStorage*, IStorage*> InstantTransporter::Choose() const {
  const bool isPossible =
      src && dst && src->CanRequest(StorageAction::Pop) && dst->CanRequest(StorageAction::Push);
  return isPossible ? std::pair(Src(), Dst()) : std::pair<IStorage*, IStorage*>();
}

void ImmediateTransporter::OnWake() {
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
