#include "services/persistence/AbstractDataStorage.h"

#include "services/persistence/BinarySerializer.h"
#include "services/persistence/DocumentStorage.h"
#include "services/persistence/JsonSerializer.h"

namespace Corvane {

AbstractDataStorage::AbstractDataStorage(std::string path, std::shared_ptr<ISerializer> serializer)
    : PersistentDataStorage(std::move(path), std::move(serializer)) {
  if (Level() == 0) SetLevel(1);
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
