/*
 * Shows short notices through a function that was set for it or, without one, through libnotify,
 * which is loaded while the program runs. The Desktop is made at the first use that needs it and
 * keeps what it has shown, so that CloseNotices or the end of the run can take it away.
 */
#include "engine/platform/DesktopNotice.h"

#include <dlfcn.h>

#include <vector>

#include "engine/base/Html.h"
#include "engine/object/Log.h"
#include "engine/object/Static.h"

namespace engine {
namespace {

std::function<bool(const std::string&, const std::string&)>& Shower() {
  static std::function<bool(const std::string&, const std::string&)> shower;
  return shower;
}

/// libnotify, where there is one: a machine without a desktop needs none.
class Desktop {
 public:
  Desktop() {
    void* library = dlopen("libnotify.so.4", RTLD_NOW | RTLD_LOCAL);
    const auto find = [library](auto& function, const char* name) {
      function = library ? reinterpret_cast<std::decay_t<decltype(function)>>(dlsym(library, name)) : nullptr;
      return function != nullptr;
    };
    int (*init)(const char*) = nullptr;
    // The chain stops at the first function not found, so `init` is called only when all the
    // others are there, and isThere_ vouches for the pointers.
    isThere_ = find(init, "notify_init") && find(make_, "notify_notification_new") &&
               find(show_, "notify_notification_show") && find(close_, "notify_notification_close") &&
               find(release_, "g_object_unref") && init("Timbrex");
  }
  ~Desktop() { CloseAll(); }

  bool Show(const std::string& title, const std::string& text, const std::string& picture) {
    void* notice = isThere_ ? make_(title.c_str(), text.c_str(), picture.c_str()) : nullptr;
    if (!notice) return false;
    // Kept even if showing it fails, since CloseAll is what gives up the reference.
    shown_.push_back(notice);
    return show_(notice, nullptr);
  }
  void CloseAll() {
    for (void* notice : shown_) {
      close_(notice, nullptr);
      release_(notice);
    }
    shown_.clear();
  }

 private:
  bool isThere_ = false;
  void* (*make_)(const char* title, const char* text, const char* icon) = nullptr;
  int (*show_)(void* notice, void** error) = nullptr;
  int (*close_)(void* notice, void** error) = nullptr;
  void (*release_)(void* notice) = nullptr;
  std::vector<void*> shown_;
};

}  // namespace

void SetNoticeShower(std::function<bool(const std::string&, const std::string&)> shower) {
  Shower() = std::move(shower);
}

bool ShowNotice(const std::string& title, const std::string& text, const std::string& picture) {
  // The function gets the text unescaped and no picture.
  if (Shower()) return Shower()(title, text);
  if (Static<Desktop>().Show(title, EscapeHtml(text), picture)) return true;  // it reads marks into texts
  LogWarning("The desktop shows no notices");
  return false;
}

void CloseNotices() {
  // A function that was set is not told that notices should close.
  if (!Shower()) Static<Desktop>().CloseAll();
}

}  // namespace engine
