#pragma once
#include <cstdint>
#include <span>
#include <string>
#include <string_view>

/// Bit i, counted around after 32, for each name that is entry i of the labels. Unknown names add nothing.
std::int32_t MaskOfNames(std::span<const std::string> labels, std::span<const std::string_view> names);
