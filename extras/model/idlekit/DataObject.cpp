#include "model/idlekit/DataObject.h"

#include "engine/reflect/Describe.h"

using Corvane::PersistentData;
using Corvane::PersistentValue;
using engine::Value;

namespace ElbrinExtra {

DESCRIBE(Idle::ISaveableData) {}

namespace {

/// The kinds of values that a record can have.
template <class... T> struct Kinds {
  static PersistentValue ToStored(const Value& value) {
    PersistentValue stored;
    const bool isOne = ((value.As<T>() && (stored = *value.As<T>(), true)) || ...);
    if (!isOne) throw std::invalid_argument("\"" + value.ToString() + "\" cannot be saved");
    return stored;
  }
  static Value FromStored(const PersistentValue& stored) {
    Value value;
    const auto take = [&value](const auto* same) { return same && (value = Value(*same), true); };
    if (!(take(std::get_if<T>(&stored.Content())) || ...)) throw std::runtime_error("no value of a record");
    return value;
  }
};
using Plain = Kinds<bool, std::int32_t, std::int64_t, float, double, std::string>;

}  // namespace

void DataObject::Store(PersistentData& data) const {
  for (const auto& [key, record] : dict_) {
    const engine::Seen seen = engine::See(*record);
    const auto fields = std::make_shared<PersistentData>();
    for (const engine::Accessor& field : seen.type->Stored()) {
      Value value;
      field.Read(seen, value);
      fields->Set(field->name, Plain::ToStored(value));
    }
    const auto node = std::make_shared<PersistentData>();
    node->Set("type", seen.type->FullName());
    node->Set("fields", fields);
    data.Set(key, node);
  }
}

void DataObject::Load(const PersistentData& data) {
  for (const auto& [key, stored] : data) {
    const auto node = stored.As<PersistentData>();
    const auto name = node ? node->Get<std::string>("type") : "";
    const engine::Type* type = engine::Type::Named(name);
    const bool isRecord = type && type->Is(engine::TypeOf<Idle::ISaveableData>());
    const auto record = isRecord ? engine::MakeShared(*type) : Value();
    if (record.IsNothing()) throw std::runtime_error("\"" + name + "\" is no save record");
    if (const auto fields = node->Get<PersistentData>("fields")) {
      for (const auto& [field, value] : *fields) {
        // A field that the record no longer has is left out.
        if (const engine::Accessor member = type->Find(field); member && member->isStored) {
          member.Set(record, Plain::FromStored(value));
        }
      }
    }
    SetObject(key,
              std::dynamic_pointer_cast<Idle::ISaveableData>(*record.As<std::shared_ptr<engine::Object>>()));
  }
}

}  // namespace ElbrinExtra
