#pragma once
#include <gtest/gtest.h>

#include <limits>

#include "services/persistence/JsonSerializer.h"

enum class Flavour : std::uint8_t { Sweet = 3, Sour = 5 };

/// A tree with every kind of value.
inline std::shared_ptr<Corvane::PersistentData> SampleTree() {
  using namespace Corvane;
  auto root = std::make_shared<PersistentData>();
  root->Set("flag", true);
  root->Set("int", std::numeric_limits<std::int32_t>::min());
  root->Set("long", std::numeric_limits<std::int64_t>::max());
  root->Set("float", 0.1f);
  root->Set("double", -1e-300);
  root->Set("infinity", std::numeric_limits<double>::infinity());
  root->Set("text", std::string("\0 \"\n\xC3\xBC", 6) + std::string(300, 'x'));
  root->Set("empty", "");
  root->Set("flavour", Flavour::Sour);
  root->Set("none", PersistentValue());
  auto numbers = std::make_shared<PersistentData>();
  numbers->Set("int", SecuredInt(-3));
  numbers->Set("long", SecuredLong(std::int64_t{1} << 40));
  numbers->Set("float", SecuredFloat(2.5f));
  numbers->Set("double", SecuredDouble(1.0 / 3));
  root->Set("numbers", numbers);
  root->Set("place", ElbrinExtra::SerializableVector2(glm::vec2(1, -2)));
  root->Set("space", ElbrinExtra::SerializableVector3(glm::vec3(0.1f, 0, 3)));
  auto list = std::make_shared<PersistentDataList>();
  for (int i = 0; i < 20; ++i) {
    list->push_back(std::make_shared<PersistentData>());
    list->back()->Set("level", i);
  }
  list->push_back(std::make_shared<PersistentData>());
  root->Set("list", list);
  return root;
}

/// With every type, so that equal texts mean equal trees.
inline std::string TextOf(const Corvane::PersistentRecord& tree) {
  return Corvane::JsonSerializer::ToText(tree);
}
