#pragma once
#include <functional>
#include <string>

namespace engine {

/// A few words in the corner of the desktop, also while the game cannot be seen. `picture` is a file. False,
/// with a log line, where nothing can show them: then the game does without.
bool ShowNotice(const std::string& title, const std::string& text, const std::string& picture = {});
/// Takes all of them away again.
void CloseNotices();

/// What shows notices in place of the desktop, such as a test; nothing gives them back to it.
void SetNoticeShower(std::function<bool(const std::string& title, const std::string& text)> shower);

}  // namespace engine
