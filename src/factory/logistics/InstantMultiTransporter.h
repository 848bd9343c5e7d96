#pragma once
#include "factory/logistics/AInstantTransporter.h"

class StoragePack;

/// Between some storages: from the fullest to the emptiest.
class InstantMultiTransporter : public AInstantTransporter {
  DESCRIBED(InstantMultiTransporter, AInstantTransporter)

 public:
  engine::Ref<StoragePack> srcPack, dstPack;

 protected:
  std::pair<AStorage*, AStorage*> Choose() const override;
  float Height() const override { return 4; }
};

/// From one storage to another.
class InstantTransporter : public AInstantTransporter {
  DESCRIBED(InstantTransporter, AInstantTransporter)

 public:
  engine::Ref<AStorage> src, dst;

 protected:
  std::pair<AStorage*, AStorage*> Choose() const override;
};
