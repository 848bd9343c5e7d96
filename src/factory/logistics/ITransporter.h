#pragma once

class IStorage;
class IStorageData;

/// Whoever carries goods from one storage to another.
class ITransporter {
 public:
  virtual ~ITransporter() = default;
  virtual IStorageData* Data() const = 0;  // what he carries; may be null
  // At the moment, or null.
  virtual IStorage* Src() const = 0;
  virtual IStorage* Dst() const = 0;
};
