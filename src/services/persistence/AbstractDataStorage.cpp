#include "services/persistence/AbstractDataStorage.h"

#include "engine/object/Log.h"
#include "engine/platform/SaveFolder.h"
#include "engine/text/Format.h"
#include "services/persistence/BinarySerializer.h"
#include "services/persistence/DocumentStorage.h"
#include "services/persistence/JsonSerializer.h"

namespace Corvane {

AbstractDataStorage::AbstractDataStorage(std::string path, std::shared_ptr<ISerializer> serializer)
    : PersistentDataStorage(std::move(path), std::move(serializer)) {
  CheckNumbers();
}

void AbstractDataStorage::SetData(std::shared_ptr<PersistentData> data) {
  PersistentDataStorage::SetData(std::move(data));
  CheckNumbers();
}

void AbstractDataStorage::CheckNumbers() {
  for (const char* key : {"__gold__", "__diamond__", "__bizPoint__", "__reputation__", "__xp__"}) {
    CheckNumber<SecuredDouble>(key);
  }
  CheckNumber<SecuredInt>("__level__");
  CheckNumber<SecuredLong>("__tickets__");
  if (Level() == 0) SetLevel(1);
}

template <class T> void AbstractDataStorage::CheckNumber(const char* key) {
  PersistentValue value;
  if (!Data()->TryGetValue(key, value)) return;
  const T* number = std::get_if<T>(&value.Content());
  if (number && std::isfinite(static_cast<double>(number->Value()))) return;
  engine::LogError(engine::Format("{0} holds no number as {1}", Path(), key));
  engine::SaveFolder::Current().Keep();
  RemoveData(key);
}

BinaryDataStorage::BinaryDataStorage(std::string path)
    : AbstractDataStorage(std::move(path), std::make_shared<BinarySerializer>()) {}
JsonDataStorage::JsonDataStorage(std::string path)
    : AbstractDataStorage(std::move(path), std::make_shared<JsonSerializer>()) {}
BsonDataStorage::BsonDataStorage(std::string path)
    : AbstractDataStorage(std::move(path), std::make_shared<BsonSerializer>()) {}

BinaryDataStorage& BinaryDataStorage::Instance() { return DocumentStorage<BinaryDataStorage>(); }
JsonDataStorage& JsonDataStorage::Instance() { return DocumentStorage<JsonDataStorage>(); }
BsonDataStorage& BsonDataStorage::Instance() { return DocumentStorage<BsonDataStorage>(); }

}  // namespace Corvane
