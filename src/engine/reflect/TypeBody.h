#pragma once
#include <optional>
#include <unordered_map>

#include "engine/reflect/Member.h"
#include "engine/reflect/ValueAccess.h"

namespace engine {

/// What is known of a type besides its name; made when somebody first asks.
struct TypeBody {
  std::string fullName, shortName;
  std::vector<Type::Base> bases;
  std::vector<const Type*> arguments;
  std::vector<std::unique_ptr<Member>> members;
  std::vector<EnumEntry> entries;
  bool isFlags = false;
  PlainForm plain{};
  // Of structs; null when they have none.
  bool (*equal)(const void*, const void*) = nullptr;
  std::string (*text)(const void*, std::string_view format) = nullptr;

  // Filled by the first look-up.
  using Index = std::unordered_map<std::string_view, Accessor>;
  std::optional<Index> index, indexWithPrivate;
  std::optional<std::vector<Accessor>> stored;

  static const TypeBody& Of(const Type& type) { return type.Body(); }
};

}  // namespace engine
