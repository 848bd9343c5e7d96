#pragma once
#include <string>
#include <string_view>
#include <vector>

namespace engine {

/// The end of a message about an unknown name: "; did you mean Forest?", or all names when there are few.
std::string DidYouMean(std::string_view wrong, const std::vector<std::string_view>& known);

}  // namespace engine
