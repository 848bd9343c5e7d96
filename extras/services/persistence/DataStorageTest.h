#pragma once
#include "engine/reflect/Type.h"
#include "engine/scene/Component.h"
#include "services/persistence/IDataPersistent.h"
#include "services/persistence/PersistentDataStorage.h"

namespace Corvane {

/// Lets a developer see whether all kinds of values come back from a file: it writes some by chance, in each
/// form, and logs those that are others when they are read again.
class DataStorageTest : public engine::Component {
  DESCRIBED(DataStorageTest, engine::Component)

 public:
  /// One value of each kind.
  struct PrimitiveData : IDataPersistent {
    std::int32_t intValue = 0;
    std::int64_t longValue = 0;
    float floatValue = 0;
    double doubleValue = 0;
    bool boolValue = false;
    std::string stringValue;
    SecuredInt sintValue;
    SecuredLong slongValue;
    SecuredFloat sfloatValue;
    SecuredDouble sdoubleValue;

    static PrimitiveData Random();
    std::string Key() const override { return "primitive"; }
    void SavePersistentData(PersistentData& data) override;
    void LoadPersistentData(PersistentData& data) override;
    friend bool operator==(const PrimitiveData& a, const PrimitiveData& b);
  };

  /// Only opens the first two files.
  void Load();
  void Save();

 private:
  using Storages = std::vector<std::unique_ptr<PersistentDataStorage>>;
  static Storages Open();
  static void Check(const Storages& storages, const PrimitiveData& expected);
};

}  // namespace Corvane
