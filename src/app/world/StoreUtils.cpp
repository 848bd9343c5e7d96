#include "app/world/StoreUtils.h"

#include "engine/platform/OpenLink.h"
#include "utility/runtime/Logger.h"

namespace StoreUtils {

std::string PageOf(const std::string& appId) {
  const std::string address = STORE_PAGE;
  return address.empty() ? address : address + appId;
}

void OpenStore(const std::string& appId) {
  const std::string page = PageOf(appId);
  if (page.empty()) return Logger::Log("StoreUtils", "This build has no store");
  engine::OpenLink(page);
}

}  // namespace StoreUtils
