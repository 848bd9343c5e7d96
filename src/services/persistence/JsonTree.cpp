#include "services/persistence/JsonTree.h"

#include <cmath>

namespace Corvane {

namespace {

using nlohmann::ordered_json;

constexpr const char* kType = "$type";
constexpr const char* kValue = "value";
constexpr const char* kNode = "PersistentData";

/// JSON has no infinities.
ordered_json Real(double value) {
  return std::isfinite(value) ? ordered_json(value) : ordered_json(std::to_string(value));
}
double ReadReal(const ordered_json& json) {
  return json.is_string() ? std::strtod(json.get_ref<const std::string&>().c_str(), nullptr)
                          : json.get<double>();
}

ordered_json Typed(const char* type, ordered_json value) {
  return {{kType, type}, {kValue, std::move(value)}};
}

struct JsonWriter {
  ordered_json operator()(std::monostate) const { return nullptr; }
  ordered_json operator()(bool value) const { return value; }
  ordered_json operator()(std::int32_t value) const { return value; }
  ordered_json operator()(const std::string& value) const { return value; }
  ordered_json operator()(double value) const {
    return std::isfinite(value) ? ordered_json(value) : Typed("Double", Real(value));
  }
  ordered_json operator()(std::int64_t value) const { return Typed("Long", value); }
  ordered_json operator()(float value) const { return Typed("Float", Real(value)); }
  ordered_json operator()(SecuredInt value) const { return Typed("SecuredInt", value.Value()); }
  ordered_json operator()(SecuredLong value) const { return Typed("SecuredLong", value.Value()); }
  ordered_json operator()(SecuredFloat value) const { return Typed("SecuredFloat", Real(value.Value())); }
  ordered_json operator()(SecuredDouble value) const { return Typed("SecuredDouble", Real(value.Value())); }
  ordered_json operator()(const PersistentValue::Enumeration& value) const {
    return {{kType, "Enumeration"}, {"name", value.type}, {kValue, value.number}};
  }
  ordered_json operator()(const ElbrinExtra::SerializableVector2& value) const {
    return {{kType, "Vector2"}, {"x", Real(value.x)}, {"y", Real(value.y)}};
  }
  ordered_json operator()(const ElbrinExtra::SerializableVector3& value) const {
    return {{kType, "Vector3"}, {"x", Real(value.x)}, {"y", Real(value.y)}, {"z", Real(value.z)}};
  }
  ordered_json operator()(const std::shared_ptr<PersistentData>& value) const { return Node(*value); }
  ordered_json operator()(const std::shared_ptr<PersistentDataList>& value) const {
    ordered_json list = ordered_json::array();
    for (const auto& node : *value) list.push_back(Node(*node));
    return list;
  }

  ordered_json Node(const PersistentRecord& node) const {
    if (depth == ISerializer::kMaxDepth) throw std::length_error("The save tree is too deep");
    ordered_json data = ordered_json::object();
    for (const auto& [key, value] : node) data[key] = std::visit(JsonWriter{depth + 1}, value.Content());
    return {{kType, kNode}, {"data", std::move(data)}};
  }

  int depth = 0;
};

PersistentValue Read(const ordered_json& json);

std::shared_ptr<PersistentData> ReadNode(const ordered_json& json) {
  if (json.at(kType) != kNode) throw std::runtime_error("A list holds something else than nodes");
  auto node = std::make_shared<PersistentData>();
  for (const auto& [key, value] : json.at("data").items()) node->Set(key, Read(value));
  return node;
}

PersistentValue ReadTyped(const ordered_json& json) {
  const auto type = json.at(kType).get<std::string>();
  if (type == kNode) return ReadNode(json);
  const auto real = [&json](const char* name) { return ReadReal(json.at(name)); };
  const auto single = [&real](const char* name) { return static_cast<float>(real(name)); };
  const auto whole = [&json] { return PersistentValue(json.at(kValue).get<std::int64_t>()); };
  if (type == "Long") return whole();
  if (type == "Float") return single(kValue);
  if (type == "Double") return real(kValue);
  if (type == "SecuredInt") return SecuredInt(whole().As<std::int32_t>());
  if (type == "SecuredLong") return SecuredLong(whole().As<std::int64_t>());
  if (type == "SecuredFloat") return SecuredFloat(single(kValue));
  if (type == "SecuredDouble") return SecuredDouble(real(kValue));
  if (type == "Enumeration") {
    return PersistentValue::Enumeration{whole().As<std::int32_t>(), json.at("name").get<std::string>()};
  }
  if (type == "Vector2") return ElbrinExtra::SerializableVector2(glm::vec2(single("x"), single("y")));
  if (type == "Vector3") {
    return ElbrinExtra::SerializableVector3(glm::vec3(single("x"), single("y"), single("z")));
  }
  throw std::runtime_error("The save tree has no values of the type " + type);
}

PersistentValue Read(const ordered_json& json) {
  switch (json.type()) {
    case ordered_json::value_t::null:
      return {};
    case ordered_json::value_t::boolean:
      return json.get<bool>();
    case ordered_json::value_t::number_integer:
    case ordered_json::value_t::number_unsigned:
      return PersistentValue(json.get<std::int64_t>()).As<std::int32_t>();
    case ordered_json::value_t::number_float:
      return json.get<double>();
    case ordered_json::value_t::string:
      return json.get<std::string>();
    case ordered_json::value_t::object:
      return ReadTyped(json);
    case ordered_json::value_t::array: {
      auto list = std::make_shared<PersistentDataList>();
      for (const ordered_json& node : json) list->push_back(ReadNode(node));
      return list;
    }
    default:
      throw std::runtime_error("The save tree has no binary values");
  }
}

/// Reads over everything and stops where it is nested too deep for the real reading.
class DepthCheck : public nlohmann::json_sax<nlohmann::json> {
 public:
  bool null() override { return true; }
  bool boolean(bool) override { return true; }
  bool number_integer(number_integer_t) override { return true; }
  bool number_unsigned(number_unsigned_t) override { return true; }
  bool number_float(number_float_t, const string_t&) override { return true; }
  bool string(string_t&) override { return true; }
  bool binary(binary_t&) override { return true; }
  bool key(string_t&) override { return true; }
  bool start_object(std::size_t) override { return ++depth_ < 3 * ISerializer::kMaxDepth; }
  bool start_array(std::size_t) override { return ++depth_ < 3 * ISerializer::kMaxDepth; }
  bool end_object() override { return --depth_, true; }
  bool end_array() override { return --depth_, true; }
  bool parse_error(std::size_t, const std::string&, const nlohmann::json::exception& error) override {
    throw std::runtime_error(error.what());
  }

 private:
  int depth_ = 0;
};

}  // namespace

ordered_json ToJson(const PersistentRecord& data) { return JsonWriter().Node(data); }

std::shared_ptr<PersistentData> FromJson(const std::string& bytes, nlohmann::json::input_format_t form) {
  DepthCheck check;
  if (!nlohmann::json::sax_parse(bytes, &check, form))
    throw std::runtime_error("The file is nested too deep");
  const bool isText = form == nlohmann::json::input_format_t::json;
  const ordered_json root = isText ? ordered_json::parse(bytes) : ordered_json::from_bson(bytes);
  const bool isNode = root.is_object() && root.contains(kType) && root[kType] == kNode;
  return isNode ? ReadNode(root) : nullptr;
}

}  // namespace Corvane
