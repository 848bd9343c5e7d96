#pragma once
#include <cstdint>
#include <span>
#include <string>
#include <string_view>
#include <vector>

std::string ToBase64(std::span<const std::uint8_t> bytes);
/// Throws std::invalid_argument for anything but whole Base64.
std::vector<std::uint8_t> FromBase64(std::string_view text);
