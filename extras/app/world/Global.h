#pragma once
#include "app/world/StoreUtils.h"
#include "app/world/Utils.h"

/// This game, as others know it.
namespace Global {

constexpr bool AbTest = false;
constexpr int UserSegmentCount = 2, DefaultSegment = 0;

inline std::string AppID() { return Utils::GetPackageName(); }
/// Empty without a store.
inline std::string AppStoreLink() { return StoreUtils::PageOf(AppID()); }

}  // namespace Global
