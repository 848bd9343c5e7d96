#pragma once
#include <nlohmann/json.hpp>

#include "services/persistence/ISerializer.h"

// The save tree as JSON values. What JSON cannot tell apart, and every node, is an object that names its type
// in "$type". Only the kinds of values that a save tree has are accepted back.

namespace Corvane {

nlohmann::ordered_json ToJson(const PersistentRecord& data);

/// Reads a JSON text or BSON. Throws when it cannot; null when it holds something else than a save tree.
std::shared_ptr<PersistentData> FromJson(const std::string& bytes, nlohmann::json::input_format_t form);

}  // namespace Corvane
