#include "app/world/Utils.h"

namespace Utils {

std::int32_t GetAppVersionCode() { return VERSION_CODE; }
std::string GetAppVersionName() { return VERSION_NAME; }

}  // namespace Utils
