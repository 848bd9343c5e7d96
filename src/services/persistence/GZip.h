#pragma once
#include <string>
#include <string_view>

/// Whole gzip streams in memory.
namespace GZip {

std::string Compress(std::string_view content);
/// Throws for anything but one whole stream, and when it holds more than `largest` bytes.
std::string Decompress(std::string_view stream, std::size_t largest);

}  // namespace GZip
