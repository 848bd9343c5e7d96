#include "services/persistence/GZip.h"

#include <zlib.h>

#include <algorithm>
#include <stdexcept>

namespace GZip {

namespace {

constexpr int kWindow = 15 + 16;  // the largest one, with the head and the checksum of a gzip stream

void SetInput(z_stream& stream, std::string_view input) {
  stream.next_in = reinterpret_cast<Bytef*>(const_cast<char*>(input.data()));
  stream.avail_in = static_cast<uInt>(input.size());
}
void SetOutput(z_stream& stream, std::string& output, std::size_t from) {
  stream.next_out = reinterpret_cast<Bytef*>(output.data() + from);
  stream.avail_out = static_cast<uInt>(output.size() - from);
}

}  // namespace

std::string Compress(std::string_view content) {
  z_stream stream{};
  if (deflateInit2(&stream, Z_DEFAULT_COMPRESSION, Z_DEFLATED, kWindow, 8, Z_DEFAULT_STRATEGY) != Z_OK) {
    throw std::runtime_error("Nothing can be compressed");
  }
  std::string packed(deflateBound(&stream, content.size()), '\0');
  SetInput(stream, content);
  SetOutput(stream, packed, 0);
  deflate(&stream, Z_FINISH);
  packed.resize(stream.total_out);
  deflateEnd(&stream);
  return packed;
}

std::string Decompress(std::string_view packed, std::size_t largest) {
  z_stream stream{};
  if (inflateInit2(&stream, kWindow) != Z_OK) throw std::runtime_error("Nothing can be decompressed");
  std::string content;
  SetInput(stream, packed);
  int state = Z_OK;
  while (state == Z_OK && content.size() < largest) {
    const std::size_t size = content.size();
    content.resize(std::min(largest, std::max<std::size_t>(4 * packed.size(), 2 * size)));
    SetOutput(stream, content, size);
    state = inflate(&stream, Z_NO_FLUSH);
    content.resize(stream.total_out);
  }
  const bool isWhole = state == Z_STREAM_END && stream.avail_in == 0;
  inflateEnd(&stream);
  if (!isWhole) throw std::runtime_error("It is damaged or too large");
  return content;
}

}  // namespace GZip
