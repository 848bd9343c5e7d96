#pragma once
#include <string>
#include <string_view>

namespace engine {

/// When a backslash or an opening quote stands at `i` of a format: appends what it keeps as it is, moves `i`
/// to the last character of it, and says true.
bool TakeLiteral(std::string_view format, std::size_t& i, std::string& out);

}  // namespace engine
