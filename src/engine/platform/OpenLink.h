#pragma once
#include <functional>
#include <string>

namespace engine {

/// Opens a web page, or a letter to somebody, in the program that the desktop has for it. False, with a log
/// line, for any address that is not http, https or mailto, and where nothing can open it.
bool OpenLink(const std::string& address);

/// What takes good addresses in place of the desktop, such as a test; nothing gives them back to it.
void SetLinkOpener(std::function<bool(const std::string&)> opener);

}  // namespace engine
