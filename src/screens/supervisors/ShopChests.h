#pragma once
#include <string_view>

/// The way to the chests of the shop, in which cards of supervisors are.
namespace ShopChests {

// Which of them move, so that they are seen.
constexpr std::string_view kGoldenAndFree = "golden-and-free-chests-notice", kBiz = "biz-chest-notice";

void Show(std::string_view notice);

}  // namespace ShopChests
