#pragma once
#include <map>
#include <string>
#include <string_view>

namespace Corvane::Server {

/// What somebody has filled in, by name. Whoever sends more than a few fields, or what is no form, is
/// refused: it throws std::invalid_argument.
using Fields = std::map<std::string, std::string, std::less<>>;

/// As they stand in an address: a=1&b=2
void ReadLine(std::string_view line, Fields& fields);
/// Parts with a `boundary` between them.
void ReadParts(std::string_view parts, std::string_view boundary, Fields& fields);
/// Either of them, as the header "Content-Type" says.
void ReadForm(std::string_view type, std::string_view form, Fields& fields);

}  // namespace Corvane::Server
