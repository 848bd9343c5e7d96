#pragma once
#include <string>
#include <vector>

#include "factory/logistics/AInstantTransporter.h"

class AStorage;
class StoragePack;

/// Between some storages: from the fullest to the emptiest.
class InstantMultiTransporter : public AInstantTransporter {
  DESCRIBED(InstantMultiTransporter, AInstantTransporter)

 public:
  engine::Ref<StoragePack> srcPack, dstPack;

  std::vector<IStorage*> Srcs() const;
  std::vector<IStorage*> Dsts() const;
  // The first of them.
  IStorage* Src() const override;
  IStorage* Dst() const override;

  /// On an object of its own.
  static InstantMultiTransporter* Create(const std::string& label = "Dynamic Instant Multi Transporter");
  /// Brings these there, out of nothing. With `destroyOnDone` its object ends when they are gone.
  static InstantMultiTransporter* CreateAndTransport(const std::vector<IPackage*>& packages,
                                                     const std::vector<IStorage*>& dst, bool destroyOnDone);

 protected:
  std::pair<IStorage*, IStorage*> Choose() const override;
  float Height() const override { return 4; }
};

/// From one storage to another.
class InstantTransporter : public AInstantTransporter {
  DESCRIBED(InstantTransporter, AInstantTransporter)

 public:
  engine::Ref<AStorage> src, dst;
  IStorage* Src() const override;
  IStorage* Dst() const override;

 protected:
  std::pair<IStorage*, IStorage*> Choose() const override;
};

/// Hands on what comes into one storage to another, without being seen.
class ImmediateTransporter : public AInstantTransporter {
  DESCRIBED(ImmediateTransporter, AInstantTransporter)

 public:
  engine::Ref<engine::SceneObject> srcObject, dstObject;  // that carry the storages
  IStorage* Src() const override { return src_.Get(); }
  IStorage* Dst() const override { return dst_.Get(); }
  /// It carries nothing of its own: this throws.
  void Setup(IStorageData* data) override;

  void OnWake() override;

 protected:
  std::pair<IStorage*, IStorage*> Choose() const override;

 private:
  engine::Ref<IStorage> src_, dst_;
};
