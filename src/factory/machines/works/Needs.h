#pragma once
#include <algorithm>
#include <vector>

#include "engine/content/Asset.h"
#include "engine/text/Format.h"

// What works cannot do without. A file that lacks it is refused.

template <class T>
void Need(const engine::ContentCheck& check, const char* member, const engine::Ref<T>& part) {
  if (!part) check.report(engine::Format("{0} is missing", member));
}

template <class T>
void Need(const engine::ContentCheck& check, const char* member, const std::vector<engine::Ref<T>>& parts,
          std::size_t count) {
  const auto there = static_cast<std::size_t>(
      std::ranges::count_if(parts, [](const auto& part) { return static_cast<bool>(part); }));
  if (there < count) check.report(engine::Format("{0} has {1} parts, and needs {2}", member, there, count));
}
