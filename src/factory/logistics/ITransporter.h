#pragma once
#include "factory/logistics/IStorageData.h"

class IStorage;

/// Marks what can be the load of a transporter.
class ITransporterData : public virtual IStorageData {};

/// Whoever carries goods from one storage to another.
class ITransporter {
 public:
  virtual ~ITransporter() = default;
  virtual IStorageData* Data() const = 0;  // what he carries; may be null
  // At the moment, or null.
  virtual IStorage* Src() const = 0;
  virtual IStorage* Dst() const = 0;
  /// Gives him his load.
  virtual void Setup(IStorageData* data) = 0;
};
