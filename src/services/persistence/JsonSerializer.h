#pragma once
#include "services/persistence/ISerializer.h"

namespace Corvane {

/// Indented JSON text, for reading.
class JsonSerializer : public ISerializer {
 public:
  void Serialize(const PersistentRecord& data, std::ostream& stream) const override;
  std::shared_ptr<PersistentData> Deserialize(std::istream& stream) const override;

  static std::string ToText(const PersistentRecord& data);
};

/// The same as BSON.
class BsonSerializer : public ISerializer {
 public:
  void Serialize(const PersistentRecord& data, std::ostream& stream) const override;
  std::shared_ptr<PersistentData> Deserialize(std::istream& stream) const override;
};

}  // namespace Corvane
