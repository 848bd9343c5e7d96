#pragma once

class IMachineData;
class IStorage;

/// A machine, as those see it who only care for the way of the goods.
class IMachine {
 public:
  virtual ~IMachine() = default;
  virtual const IMachineData* Data() const = 0;
  virtual IStorage* Src() const = 0;
  virtual IStorage* Dst() const = 0;
};
