#pragma once
#include <string>
#include <vector>

#include "factory/logistics/AInstantTransporter.h"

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
