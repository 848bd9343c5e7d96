#include "ui/framework/CommonExtensions.h"

#include "engine/canvas/RectTransform.h"
#include "engine/platform/Clipboard.h"
#include "engine/scene/SceneObject.h"
#include "engine/text/Unicode.h"

using engine::Rect;

namespace Corvane {

void CommonExtensions::CopyToClipboard(const std::string& text) { engine::SetClipboardText(text); }

std::string CommonExtensions::MaxLength(std::string_view text, int max) {
  return engine::ToUtf8(engine::ToCharacters(text).substr(0, static_cast<std::size_t>(std::max(max, 0))));
}

std::string CommonExtensions::MaxLengthInversed(std::string_view text, int max) {
  const std::u32string all = engine::ToCharacters(text);
  return engine::ToUtf8(
      all.substr(all.size() - std::min(all.size(), static_cast<std::size_t>(std::max(max, 0)))));
}

bool CommonExtensions::ContainsIgnoreCase(std::string_view text, std::string_view pattern) {
  return engine::ContainsIgnoringCase(text, pattern);
}

Rect CommonExtensions::Indented(const Rect& rect, int indent) {
  return Extended(rect, 0, 0, 0, -15.0f * static_cast<float>(indent));
}
Rect CommonExtensions::Extended(const Rect& rect, float top, float right, float bottom, float left) {
  return {rect.x - left, rect.y - top, rect.width + left + right, rect.height + top + bottom};
}
Rect CommonExtensions::Extended(const Rect& rect, float e) { return Extended(rect, e, e, e, e); }

std::pair<Rect, Rect> CommonExtensions::HSplit(const Rect& rect, float ratio) {
  return HFixedSplit(rect, rect.width * ratio);
}
std::pair<Rect, Rect> CommonExtensions::HFixedSplit(const Rect& rect, float width) {
  return {{rect.x, rect.y, width, rect.height}, {rect.x + width, rect.y, rect.width - width, rect.height}};
}
std::pair<Rect, Rect> CommonExtensions::VSplit(const Rect& rect, float ratio) {
  const float height = rect.height * ratio;
  return {{rect.x, rect.y, rect.width, height}, {rect.x, rect.y + height, rect.width, rect.height - height}};
}

std::vector<Rect> CommonExtensions::HSplit(const Rect& rect, int count) {
  std::vector<Rect> columns;
  const float width = rect.width / static_cast<float>(count);
  for (int i = 0; i < count; ++i) {
    columns.push_back({rect.x + static_cast<float>(i) * width, rect.y, width, rect.height});
  }
  return columns;
}
std::vector<Rect> CommonExtensions::VSplit(const Rect& rect, int count) {
  std::vector<Rect> rows;
  const float height = rect.height / static_cast<float>(count);
  for (int i = 0; i < count; ++i) {
    rows.push_back({rect.x, rect.y + static_cast<float>(i) * height, rect.width, height});
  }
  return rows;
}

glm::vec3 CommonExtensions::MiddleTop(const Rect& rect) {
  return {rect.Center() + glm::vec2(0, rect.height / 2), 0};
}
glm::vec3 CommonExtensions::MiddleBottom(const Rect& rect) {
  return {rect.Center() - glm::vec2(0, rect.height / 2), 0};
}

glm::vec3 CommonExtensions::Center(const engine::RectTransform& rect) {
  return rect.Owner().ToWorld({rect.OwnRect().Center(), 0});
}
glm::vec3 CommonExtensions::MiddleTop(const engine::RectTransform& rect) {
  return rect.Owner().ToWorld(MiddleTop(rect.OwnRect()));
}
glm::vec3 CommonExtensions::MiddleBottom(const engine::RectTransform& rect) {
  return rect.Owner().ToWorld(MiddleBottom(rect.OwnRect()));
}

}  // namespace Corvane
