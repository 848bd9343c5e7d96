#include "factory/logistics/InstantMultiTransporter.h"

#include "engine/reflect/Describe.h"
#include "factory/logistics/QuickStackStorage.h"
#include "factory/logistics/StackStorageDataMono.h"
#include "factory/logistics/StoragePack.h"
#include "utility/runtime/DelayedActions.h"

DESCRIBE(InstantMultiTransporter) {
  type.Field<&InstantMultiTransporter::srcPack>("srcPack");
  type.Field<&InstantMultiTransporter::dstPack>("dstPack");
}

namespace {

IStorage* FirstOf(const std::vector<IStorage*>& storages) {
  return storages.empty() ? nullptr : storages.front();
}

}  // namespace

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
    Extensions::WaitUntil(*transporter, isDone, [&object] { Destroy(&object); });
  }
  return transporter;
}
