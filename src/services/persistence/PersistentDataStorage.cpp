/*
 * Pairs each kind of storage with the serializer that reads and writes its file; loading and
 * saving stay in the base class.
 */
#include "services/persistence/PersistentDataStorage.h"

#include "services/persistence/BinarySerializer.h"
#include "services/persistence/DocumentStorage.h"
#include "services/persistence/JsonSerializer.h"

namespace Corvane {

BinaryPersistentDataStorage::BinaryPersistentDataStorage(std::string path)
    : PersistentDataStorage(std::move(path), std::make_shared<BinarySerializer>()) {}
JsonPersistentDataStorage::JsonPersistentDataStorage(std::string path)
    : PersistentDataStorage(std::move(path), std::make_shared<JsonSerializer>()) {}
BsonPersistentDataStorage::BsonPersistentDataStorage(std::string path)
    : PersistentDataStorage(std::move(path), std::make_shared<BsonSerializer>()) {}

// Renders the record as it is in memory now, so unsaved changes show as well.
std::string JsonPersistentDataStorage::Json() const { return JsonSerializer::ToText(*Data()); }
// JSON text here too, though the file itself is written by BsonSerializer.
std::string BsonPersistentDataStorage::Json() const { return JsonSerializer::ToText(*Data()); }

SettingsDataStorage& SettingsDataStorage::Instance() { return DocumentStorage<SettingsDataStorage>(); }

}  // namespace Corvane
