/*
 * Finds what stands for a key in one language, and gathers the characters that its texts use.
 * Lookups over the whole resource go through a map that Entries fills from the categories when
 * first needed and then keeps. That map owns nothing: its keys are views of the strings inside the
 * entries and its values point at the entries, so it depends on the categories staying in place.
 */
#include "ui/framework/LocaleResource.h"

#include <algorithm>

#include "engine/reflect/Describe.h"
#include "engine/render/Sprite.h"
#include "engine/text/Unicode.h"
#include "utility/runtime/Logger.h"

namespace Corvane {

DESCRIBE(LocaleEntry) {
  type.Field<&LocaleEntry::key>("key");
  type.Field<&LocaleEntry::data>("data");
}
DESCRIBE(LocaleResource::Category) {
  type.Field<&Category::name>("name");
  type.Field<&Category::translations>("translations");
}
DESCRIBE(LocaleResource) {
  type.Field<&LocaleResource::language>("language");
  type.Field<&LocaleResource::name>("name");
  type.Field<&LocaleResource::icon>("icon");
  type.Field<&LocaleResource::categories>("categories");
}

bool LocaleEntry::Match(std::string_view pattern) const {
  return engine::ContainsIgnoringCase(key, pattern) || ContentMatch(pattern);
}

bool LocaleEntry::ContentMatch(std::string_view pattern) const {
  return data.kind == BindingData::Kind::Text && engine::ContainsIgnoringCase(data.text, pattern);
}

const LocaleEntry* LocaleResource::Category::Get(std::string_view key) const {
  const auto found = std::find_if(translations.begin(), translations.end(),
                                  [key](const LocaleEntry& entry) { return entry.key == key; });
  return found == translations.end() ? nullptr : &*found;
}

void LocaleResource::Category::Set(std::string_view key, const LocaleEntry& entry) {
  // A known entry gets new data in place, so pointers to it and a map already made show the new
  // value.
  for (LocaleEntry& known : translations) {
    if (known.key == key) return known.CopyFrom(entry);
  }
  // The new entry is stored under the key given here; the key inside the passed entry is not
  // looked at.
  translations.push_back({std::string(key), entry.data});
}

const LocaleResource::EntryMap& LocaleResource::Entries() const {
  // An empty map counts as not made yet, so a resource without entries walks its categories again
  // on each call.
  if (!entries_.empty()) return entries_;
  for (const Category& category : categories) {
    for (const LocaleEntry& entry : category.translations) {
      // A key that is already there is not overwritten, which lets the earlier category win.
      if (!entries_.emplace(entry.key, &entry).second) {
        Logger::Error<LocaleResource>(this, "Duplicate key {0} in {1}", entry.key, name);
      }
    }
  }
  return entries_;
}

const LocaleEntry* LocaleResource::Get(std::string_view key) const {
  const EntryMap& entries = Entries();
  const auto found = entries.find(key);
  return found == entries.end() ? nullptr : found->second;
}

std::u32string LocaleResource::UniqueChars() const { return UniqueCharsOf({this}); }

std::u32string UniqueCharsOf(const std::vector<const LocaleResource*>& resources) {
  std::u32string all;
  for (const LocaleResource* resource : resources) {
    for (const auto& category : resource->categories) {
      for (const LocaleEntry& entry : category.translations) {
        if (entry.data.kind == BindingData::Kind::Text) all += engine::ToCharacters(entry.data.text);
      }
    }
  }
  // Sorting has to come first because unique drops equal neighbours only: "abca" becomes "aabc"
  // and then "abc".
  std::sort(all.begin(), all.end());
  all.erase(std::unique(all.begin(), all.end()), all.end());
  return all;
}

}  // namespace Corvane
