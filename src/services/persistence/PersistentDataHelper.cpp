#include "services/persistence/PersistentDataHelper.h"

#include <charconv>

#include "model/values/ResourceAmount.h"

namespace PersistentDataHelper {

std::string ReadText(const PersistentData& data, std::string_view key) {
  Corvane::PersistentValue text;
  data.TryGetValue(key, text);
  return text.IsNull() ? std::string() : text.As<std::string>();
}

std::shared_ptr<PersistentDataList> ReadList(const PersistentData& data, std::string_view key) {
  return data.Get<PersistentDataList>(key);
}

void LoadList(const PersistentData& data, std::string_view key,
              const std::function<void(PersistentData&)>& each) {
  const auto list = ReadList(data, key);
  if (!list || !each) return;
  for (const auto& node : PersistentDataList(*list)) each(*node);
}

void SaveResourceList(PersistentData& data, std::string_view key,
                      const std::vector<ResourceAmount>& amounts) {
  auto node = std::make_shared<PersistentData>();
  for (const ResourceAmount& one : amounts) {
    node->Set(std::to_string(static_cast<std::int32_t>(one.resource)), one.amount);
  }
  data.Set(key, std::move(node));
}

bool LoadResourceList(const PersistentData& data, std::string_view key,
                      std::vector<ResourceAmount>& amounts) {
  amounts.clear();
  const auto node = data.Get<PersistentData>(key);
  if (!node) return false;
  for (const auto& [name, value] : *node) {
    const auto* amount = std::get_if<double>(&value.Content());
    std::int32_t number = 0;
    const char* end = name.data() + name.size();
    const auto [stop, error] = std::from_chars(name.data(), end, number);
    if (!amount || error != std::errc() || stop != end) continue;
    amounts.push_back({static_cast<ResourceType>(number), *amount});
  }
  return true;
}

}  // namespace PersistentDataHelper
