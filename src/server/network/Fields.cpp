#include "server/network/Fields.h"

#include <charconv>
#include <stdexcept>

namespace Corvane::Server {

namespace {

constexpr std::size_t kMost = 16;

void Add(std::string name, std::string value, Fields& fields) {
  if (fields.size() >= kMost) throw std::invalid_argument("Too many fields");
  fields.emplace(std::move(name), std::move(value));
}

std::string Unescape(std::string_view text) {
  std::string plain;
  plain.reserve(text.size());
  for (std::size_t i = 0; i < text.size(); ++i) {
    if (text[i] == '%') {
      unsigned char byte = 0;
      const char* end = text.data() + std::min(i + 3, text.size());
      if (std::from_chars(text.data() + i + 1, end, byte, 16).ptr != text.data() + i + 3) {
        throw std::invalid_argument("A field can't be read");
      }
      plain += static_cast<char>(byte);
      i += 2;
    } else {
      plain += text[i] == '+' ? ' ' : text[i];
    }
  }
  return plain;
}

/// What stands before the next `end`, which is taken away with it.
std::string_view Take(std::string_view& text, std::string_view end) {
  const std::size_t at = text.find(end);
  const std::string_view taken = text.substr(0, at);
  text.remove_prefix(at == text.npos ? text.size() : at + end.size());
  return taken;
}

/// Of something like: form-data; name="a"
std::string_view Parameter(std::string_view text, std::string_view name) {
  Take(text, "; " + std::string(name) + "=");
  if (!text.starts_with('"')) return Take(text, ";");
  text.remove_prefix(1);
  return Take(text, "\"");
}

}  // namespace

void ReadLine(std::string_view line, Fields& fields) {
  while (!line.empty()) {
    std::string_view value = Take(line, "&");
    const std::string_view name = Take(value, "=");
    Add(Unescape(name), Unescape(value), fields);
  }
}

void ReadParts(std::string_view parts, std::string_view boundary, Fields& fields) {
  const std::string end = "\r\n--" + std::string(boundary);
  if (boundary.empty() || !parts.starts_with(std::string_view(end).substr(2))) {
    throw std::invalid_argument("There are no parts");
  }
  parts.remove_prefix(end.size() - 2);
  while (parts.starts_with("\r\n")) {
    std::string_view content = Take(parts, end);
    const std::string_view head = Take(content, "\r\n\r\n");
    Add(std::string(Parameter(head, "name")), std::string(content), fields);
  }
  if (!parts.starts_with("--")) throw std::invalid_argument("The last part does not end");
}

void ReadForm(std::string_view type, std::string_view form, Fields& fields) {
  if (type.starts_with("multipart/form-data")) {
    ReadParts(form, Parameter(type, "boundary"), fields);
  } else {
    ReadLine(form, fields);
  }
}

}  // namespace Corvane::Server
