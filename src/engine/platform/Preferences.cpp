/*
 * Holds the settings in a map in memory and mirrors them to one sealed JSON file in the data
 * folder. Load fills the map from what SaveFolder reads and ReadSealed accepts. The setters change
 * only the map and raise `changed_`; Flush turns the whole map into text and hands it to
 * SaveFolder::Write. Getters do not fail: they give the fallback where Find has nothing of the
 * wanted kind.
 */
#include "engine/platform/Preferences.h"

#include <cmath>
#include <limits>
#include <nlohmann/json.hpp>

#include "engine/object/Log.h"
#include "engine/object/Static.h"
#include "engine/platform/SaveFolder.h"
#include "engine/platform/SealedJson.h"

namespace engine {

Preferences& Preferences::Current() { return Static<Preferences>(); }

bool Preferences::IsWhole(const std::string& content) { return ReadSealed(content).is_object(); }

Preferences::Preferences() { Load(); }

void Preferences::Load() {
  values_.clear();
  changed_ = false;
  const auto content = SaveFolder::Current().Read(kFileName);
  if (!content) return;
  const auto json = ReadSealed(*content);
  if (!json.is_object()) {
    LogError("The preferences cannot be read. They start afresh");
    // The next Flush will write over the damaged file, so its bytes are put aside first.
    SaveFolder::Current().Keep();
    return;
  }
  for (const auto& [key, value] : json.items()) {
    if (value.is_string()) {
      values_[key] = value.get<std::string>();
    } else if (value.is_number_float()) {
      values_[key] = value.get<float>();
    } else if (value.is_number_integer()) {
      const auto number = value.get<std::int64_t>();
      // A number that does not fit is left out, not cut: 3000000000 would become -1294967296,
      // which differs from it, so its key counts as missing.
      if (number == static_cast<std::int32_t>(number)) values_[key] = static_cast<std::int32_t>(number);
    }
  }
}

Preferences::~Preferences() { Flush(); }

bool Preferences::Flush() {
  SaveFolder& folder = SaveFolder::Current();
  // A save that is being collected needs this file even when nothing has changed. Write then only
  // adds the text to the collection, so true does not mean that it is on the disk.
  if (!changed_ && !folder.IsCollecting()) return true;
  auto json = nlohmann::json::object();
  for (const auto& [key, value] : values_) {
    std::visit([&json, &key = key](const auto& plain) { json[key] = plain; }, value);
  }
  try {
    folder.Write({{kFileName, SealedText(std::move(json))}});
    changed_ = false;
  } catch (const std::exception& error) {
    LogError(std::string("The preferences cannot be written: ") + error.what());
  }
  return !changed_;
}

template <class T> const T* Preferences::Find(std::string_view key) const {
  const auto found = values_.find(key);
  return found == values_.end() ? nullptr : std::get_if<T>(&found->second);
}

void Preferences::Set(std::string_view key, Value value) {
  const auto found = values_.find(key);
  if (found == values_.end()) {
    values_.emplace(key, std::move(value));
  } else if (found->second == value) {
    // Equal means the same kind and the same value: the int 1 over the float 1.0 is a change, and
    // the next Flush writes it.
    return;
  } else {
    found->second = std::move(value);
  }
  changed_ = true;
}

bool Preferences::Has(std::string_view key) const { return values_.find(key) != values_.end(); }

std::int32_t Preferences::GetInt(std::string_view key, std::int32_t otherwise) const {
  const auto* value = Find<std::int32_t>(key);
  return value ? *value : otherwise;
}

float Preferences::GetFloat(std::string_view key, float otherwise) const {
  const auto* value = Find<float>(key);
  // An infinity or a NaN counts as missing. JSON has neither; they are written as null, which Load
  // skips.
  return value && std::isfinite(*value) ? *value : otherwise;
}

std::string Preferences::GetText(std::string_view key, std::string_view otherwise) const {
  const auto* value = Find<std::string>(key);
  return value ? *value : std::string(otherwise);
}

void Preferences::SetInt(std::string_view key, std::int32_t value) { Set(key, value); }
void Preferences::SetFloat(std::string_view key, float value) { Set(key, value); }
void Preferences::SetText(std::string_view key, std::string_view value) { Set(key, std::string(value)); }

void Preferences::Remove(std::string_view key) {
  if (const auto found = values_.find(key); found != values_.end()) {
    values_.erase(found);
    changed_ = true;
  }
}

void Preferences::Clear() {
  changed_ = changed_ || !values_.empty();
  values_.clear();
}

}  // namespace engine
