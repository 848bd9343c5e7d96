#include "services/persistence/JsonSerializer.h"

#include <ostream>

#include "services/persistence/JsonTree.h"

namespace Corvane {

using Form = nlohmann::json::input_format_t;

std::string JsonSerializer::ToText(const PersistentRecord& data) { return ToJson(data).dump(2); }

void JsonSerializer::Serialize(const PersistentRecord& data, std::ostream& stream) const {
  stream << ToText(data);
}

std::shared_ptr<PersistentData> JsonSerializer::Deserialize(std::istream& stream) const {
  return FromJson(ReadAll(stream), Form::json);
}

void BsonSerializer::Serialize(const PersistentRecord& data, std::ostream& stream) const {
  nlohmann::ordered_json::to_bson(ToJson(data), stream);
}

std::shared_ptr<PersistentData> BsonSerializer::Deserialize(std::istream& stream) const {
  return FromJson(ReadAll(stream), Form::bson);
}

}  // namespace Corvane
