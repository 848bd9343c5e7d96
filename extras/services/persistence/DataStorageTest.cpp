#include "services/persistence/DataStorageTest.h"

#include <limits>

#include "engine/base/Random.h"
#include "engine/reflect/Describe.h"
#include "services/persistence/DictionaryDataStorage.h"
#include "services/persistence/JsonSerializer.h"
#include "utility/runtime/FileUtils.h"

namespace Corvane {

DESCRIBE(DataStorageTest) {
  type.Method<&DataStorageTest::Load>("Load");
  type.Method<&DataStorageTest::Save>("Save");
}

namespace {

std::string Binary() { return FileUtils::GetTemporaryPath("test-binary.txt").string(); }
std::string Json() { return FileUtils::GetTemporaryPath("test-json.json").string(); }
std::string Common() { return FileUtils::GetTemporaryPath("test-common-json.json").string(); }

/// Each value under its key.
template <class D, class F> void ForEach(D& values, F&& use) {
  use("a-int", values.intValue);
  use("a-long", values.longValue);
  use("a-float", values.floatValue);
  use("a-double", values.doubleValue);
  use("a-bool", values.boolValue);
  use("a-string", values.stringValue);
  use("a-s-int", values.sintValue);
  use("a-s-long", values.slongValue);
  use("a-s-float", values.sfloatValue);
  use("a-s-double", values.sdoubleValue);
}

template <class... A> void Report(std::string_view format, const A&... args) {
  engine::LogError("Assert failed: Storage " + engine::Format(format, args...));
}

}  // namespace

// ---- the values

DataStorageTest::PrimitiveData DataStorageTest::PrimitiveData::Random() {
  engine::Random& random = engine::Random::Shared();
  const auto number = [&random] {
    return random.Range(std::numeric_limits<std::int32_t>::min(), std::numeric_limits<std::int32_t>::max());
  };
  const auto fraction = [&random] { return (2 * random.Value() - 1) * std::numeric_limits<float>::max(); };
  const auto part = [&random] { return random.Next() / 4294967296.0; };
  PrimitiveData data;
  data.intValue = number();
  data.longValue = number();
  data.floatValue = fraction();
  data.doubleValue = part();
  data.boolValue = random.Value() > 0.5f;
  data.stringValue = "Hello world";
  data.sintValue = number();
  data.slongValue = number();
  data.sfloatValue = fraction();
  data.sdoubleValue = part();
  return data;
}

void DataStorageTest::PrimitiveData::SavePersistentData(PersistentData& data) {
  ForEach(*this, [&data](const char* key, const auto& value) { data.Set(key, value); });
}
void DataStorageTest::PrimitiveData::LoadPersistentData(PersistentData& data) {
  ForEach(*this, [&data]<class T>(const char* key, T& value) { value = data.Get<T>(key); });
}

bool operator==(const DataStorageTest::PrimitiveData& a, const DataStorageTest::PrimitiveData& b) {
  const auto all = [](const DataStorageTest::PrimitiveData& one) {
    return std::tie(one.intValue, one.longValue, one.floatValue, one.doubleValue, one.boolValue,
                    one.stringValue, one.sintValue, one.slongValue, one.sfloatValue, one.sdoubleValue);
  };
  return all(a) == all(b);
}

// ---- the files

DataStorageTest::Storages DataStorageTest::Open() {
  Storages storages;
  storages.push_back(std::make_unique<BinaryPersistentDataStorage>(Binary()));
  storages.push_back(std::make_unique<JsonPersistentDataStorage>(Json()));
  storages.push_back(std::make_unique<SettingsDataStorage>(Common()));
  return storages;
}

void DataStorageTest::Load() {
  const DictionaryDataStorage<std::string, PersistentValue> binary(Binary(),
                                                                   std::make_shared<BinarySerializer>());
  const DictionaryDataStorage<std::string, PersistentValue> json(Json(), std::make_shared<JsonSerializer>());
}

void DataStorageTest::Save() {
  engine::LogInfo("Load...");
  Storages storages = Open();
  engine::LogInfo("Generate random values");
  PrimitiveData values = PrimitiveData::Random(), record = values;
  record.stringValue = "Hello";
  engine::LogInfo("Store Values");
  for (const auto& storage : storages) {
    values.SavePersistentData(*storage->Data());
    storage->Data()->Store(record.Key(), record);
  }
  engine::LogInfo("Assert after store");
  Check(storages, values);
  engine::LogInfo("Save...");
  for (const auto& storage : storages) storage->Save();
  engine::LogInfo("Load again...");
  storages = Open();
  engine::LogInfo("Asserting again...");
  Check(storages, values);
}

void DataStorageTest::Check(const Storages& storages, const PrimitiveData& expected) {
  const auto check = [&storages](std::string_view key, const auto& read) {
    for (const auto& storage : storages) {
      if (!storage->HasData(key)) Report("{0}, No value for key {1}", storage->Path(), key);
      try {
        read(*storage);
      } catch (const std::exception& error) {
        Report("{0}, Unexpected exception {1} {2}", storage->Path(), error.what(),
               engine::TypeName(typeid(error)));
      }
    }
  };
  ForEach(expected, [&check]<class T>(const char* key, const T& value) {
    check(key, [&](const PersistentDataStorage& storage) {
      const T actual = storage.Get<T>(key);
      if (!(actual == value)) {
        Report("{0}, Key {1}, Actual {2}, Expected {3}", storage.Path(), key, actual, value);
      }
    });
  });
  PrimitiveData record = expected;
  record.stringValue = "Hello";
  check(record.Key(), [&record](const PersistentDataStorage& storage) {
    PrimitiveData actual;
    storage.Data()->Load(record.Key(), actual);
    if (!(actual == record)) {
      Report("{0}, Key {1}, Actual {2}, Expected {3}", storage.Path(), record.Key(), "another record",
             "this one");
    }
  });
}

}  // namespace Corvane
