#pragma once
#include "services/persistence/IGameSettings.h"
#include "services/persistence/PersistentDataStorage.h"

namespace Corvane {

/// A storage that keeps the player's currencies at its root.
class AbstractDataStorage : public PersistentDataStorage, public IGameSettings {
 public:
  AbstractDataStorage(std::string path, std::shared_ptr<ISerializer> serializer);
  void SetData(std::shared_ptr<PersistentData> data) override;

  SecuredInt Level() const override { return Get<SecuredInt>("__level__"); }
  void SetLevel(SecuredInt value) override { Set("__level__", value); }
  SecuredDouble Gold() const override { return Get<SecuredDouble>("__gold__"); }
  void SetGold(SecuredDouble value) override { Set("__gold__", value); }
  SecuredDouble Diamond() const override { return Get<SecuredDouble>("__diamond__"); }
  void SetDiamond(SecuredDouble value) override { Set("__diamond__", value); }
  SecuredDouble BizPoint() const { return Get<SecuredDouble>("__bizPoint__"); }
  void SetBizPoint(SecuredDouble value) { Set("__bizPoint__", value); }
  SecuredDouble Reputation() const { return Get<SecuredDouble>("__reputation__"); }
  void SetReputation(SecuredDouble value) { Set("__reputation__", value); }
  SecuredDouble XP() const override { return Get<SecuredDouble>("__xp__"); }
  void SetXP(SecuredDouble value) override { Set("__xp__", value); }
  SecuredLong Taps() const override { return Get<SecuredLong>("__taps__"); }
  void SetTaps(SecuredLong value) override { Set("__taps__", value); }
  SecuredLong Tickets() const { return Get<SecuredLong>("__tickets__"); }
  void SetTickets(SecuredLong value) { Set("__tickets__", value); }

 private:
  void CheckNumbers();
  /// A balance of another kind, or one that is no number, would spoil all that follows: it begins anew.
  template <class T> void CheckNumber(const char* key);
};

/// The form in which the game keeps progress. Its Instance is the storage of everything that belongs to no
/// single world.
class BinaryDataStorage : public AbstractDataStorage {
 public:
  static constexpr const char* FileName = "data.dat";
  static BinaryDataStorage& Instance();
  explicit BinaryDataStorage(std::string path);
};

class JsonDataStorage : public AbstractDataStorage {
 public:
  static constexpr const char* FileName = "data.json";
  static JsonDataStorage& Instance();
  explicit JsonDataStorage(std::string path);
};

class BsonDataStorage : public AbstractDataStorage {
 public:
  static constexpr const char* FileName = "data.bson";
  static BsonDataStorage& Instance();
  explicit BsonDataStorage(std::string path);
};

}  // namespace Corvane
