#pragma once
#include <string>

/// The pages of stores. A build that names no address has none.
namespace StoreUtils {

/// Of the game with that identifier; empty without a store.
std::string PageOf(const std::string& appId);
void OpenStore(const std::string& appId);

}  // namespace StoreUtils
