#pragma once
#include <glm/vec3.hpp>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

#include "engine/base/Rect.h"
#include "engine/content/CopyShared.h"

namespace engine {
class RectTransform;
}

/// What texts and rectangles lack.
namespace Corvane::CommonExtensions {

void CopyToClipboard(const std::string& text);
/// Its first characters, or its last.
std::string MaxLength(std::string_view text, int max);
std::string MaxLengthInversed(std::string_view text, int max);
bool ContainsIgnoreCase(std::string_view text, std::string_view pattern);

/// Moved in from the left, by 15 units for each level.
engine::Rect Indented(const engine::Rect& rect, int indent);
engine::Rect Extended(const engine::Rect& rect, float top, float right, float bottom, float left);
engine::Rect Extended(const engine::Rect& rect, float e);

// Side by side (H) or one above the other (V). `ratio` is the share of the first.
std::pair<engine::Rect, engine::Rect> HSplit(const engine::Rect& rect, float ratio);
std::pair<engine::Rect, engine::Rect> HFixedSplit(const engine::Rect& rect, float width);
std::pair<engine::Rect, engine::Rect> VSplit(const engine::Rect& rect, float ratio);
std::vector<engine::Rect> HSplit(const engine::Rect& rect, int count);
std::vector<engine::Rect> VSplit(const engine::Rect& rect, int count);

glm::vec3 MiddleTop(const engine::Rect& rect);
glm::vec3 MiddleBottom(const engine::Rect& rect);
// The same points in the world.
glm::vec3 Center(const engine::RectTransform& rect);
glm::vec3 MiddleTop(const engine::RectTransform& rect);
glm::vec3 MiddleBottom(const engine::RectTransform& rect);

/// A copy with copies of all that it owns. Engine objects are shared. Null for a type that cannot be made.
template <class T> std::shared_ptr<T> DeepClone(const T& object) {
  if constexpr (std::is_base_of_v<engine::Object, T>) {
    const engine::Value copy = engine::CopyShared(engine::See(object));
    const auto* made = copy.As<std::shared_ptr<engine::Object>>();
    return made ? std::dynamic_pointer_cast<T>(*made) : nullptr;
  } else {
    const engine::Value copy = engine::CopyShared({&object, &engine::TypeOf<T>()});
    const auto* made = copy.As<engine::StructValue>();
    return made ? std::static_pointer_cast<T>(made->data) : nullptr;
  }
}

inline glm::vec3 Shifted(glm::vec3 v, float dx = 0, float dy = 0, float dz = 0) {
  return v + glm::vec3(dx, dy, dz);
}

}  // namespace Corvane::CommonExtensions
