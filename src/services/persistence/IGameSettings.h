#pragma once
#include "model/values/SecuredDouble.h"
#include "model/values/SecuredInt.h"
#include "model/values/SecuredLong.h"
#include "services/persistence/IPersistentDataStorage.h"

class IGameSettings : public virtual Corvane::IPersistentDataStorage {
 public:
  virtual SecuredDouble Gold() const = 0;
  virtual void SetGold(SecuredDouble value) = 0;
  virtual SecuredDouble Diamond() const = 0;
  virtual void SetDiamond(SecuredDouble value) = 0;
  virtual SecuredInt Level() const = 0;
  virtual void SetLevel(SecuredInt value) = 0;
  virtual SecuredDouble XP() const = 0;
  virtual void SetXP(SecuredDouble value) = 0;
  virtual SecuredLong Taps() const = 0;
  virtual void SetTaps(SecuredLong value) = 0;
};
