#pragma once
#include <deque>
#include <string>
#include <string_view>
#include <unordered_map>
#include <vector>

#include "engine/content/Asset.h"
#include "ui/framework/BindingData.h"
#include "ui/framework/SystemLanguage.h"

namespace engine {
class Sprite;
}

namespace Corvane {

/// What stands for a key in one language: mostly a text, but a picture or a size may differ as well.
struct LocaleEntry {
  DESCRIBED(LocaleEntry)

  std::string key;
  BindingData data;

  engine::Value Value() const { return data.Value(); }
  const std::string& ValueText() const { return data.text; }
  void CopyFrom(const LocaleEntry& other) { data = other.data; }
  // Letter case does not count.
  bool Match(std::string_view pattern) const;
  bool ContentMatch(std::string_view pattern) const;
};

/// All texts of one language.
class LocaleResource : public engine::Asset {
  DESCRIBED(LocaleResource, engine::Asset)

 public:
  struct Category {
    DESCRIBED(Category)

    std::string name;
    std::deque<LocaleEntry> translations;  // what has been found in it stays where it is

    const std::deque<LocaleEntry>& Translations() const { return translations; }
    const LocaleEntry* Get(std::string_view key) const;
    void Set(std::string_view key, const LocaleEntry& entry);
  };
  using EntryMap = std::unordered_map<std::string_view, const LocaleEntry*>;

  SystemLanguage language = SystemLanguage::Unknown;
  std::string name;  // as the language calls itself
  engine::Ref<engine::Sprite> icon;
  std::vector<Category> categories;

  const std::vector<Category>& Categories() const { return categories; }
  /// By key; of two entries with the same one the first counts. It is made once.
  const EntryMap& Entries() const;
  bool Contains(std::string_view key) const { return Get(key) != nullptr; }
  const LocaleEntry* Get(std::string_view key) const;
  /// All characters of its texts, in the order of their codes.
  std::u32string UniqueChars() const;

 private:
  mutable EntryMap entries_;
};

/// The characters of all these texts, each once, in the order of their codes.
std::u32string UniqueCharsOf(const std::vector<const LocaleResource*>& resources);

}  // namespace Corvane
