/*
 * Holds the pixels of a texture and converts them from and to image files. While `source_` is set,
 * the newest pixels are on a device, and Pixels fetches them at the first request. The revision
 * rises with each Resize and Change, which lets others notice that their copy is old. Decoders
 * fill a buffer of their own and touch the texture only after success.
 */
#include "engine/render/Texture.h"

#include <png.h>
#include <turbojpeg.h>

#include <algorithm>
#include <stdexcept>

#include "engine/base/Numbers.h"
#include "engine/reflect/Describe.h"

namespace engine {

DESCRIBE(Texture) {
  type.Field<&Texture::smooth>("smooth");
  type.Field<&Texture::repeat>("repeat");
}
namespace {

constexpr int kLargestImage = 8192;

// Takes 64 bits so that a PNG's unsigned sides cannot turn negative on the way in. The limit also
// keeps the bytes of a row within an int.
bool Fits(std::int64_t width, std::int64_t height) {
  return width > 0 && height > 0 && width <= kLargestImage && height <= kLargestImage;
}

bool DecodePng(std::string_view bytes, Texture& texture) {
  png_image image{};
  image.version = PNG_IMAGE_VERSION;
  if (!png_image_begin_read_from_memory(&image, bytes.data(), bytes.size())) return false;
  image.format = PNG_FORMAT_RGBA;
  std::vector<Color32> pixels;
  bool read = false;
  // Checked before memory is taken, so a header that states a huge size costs nothing.
  if (Fits(image.width, image.height)) {
    pixels.resize(std::size_t{image.width} * image.height);
    // A negative stride makes libpng put the first row last in memory; 100 pixels of four bytes
    // give -400.
    const int row = -static_cast<int>(image.width * sizeof(Color32));  // from the bottom up
    read = png_image_finish_read(&image, nullptr, pixels.data(), row, nullptr);
  }
  png_image_free(&image);
  if (!read) return false;
  // Resize comes first: it sets the sides and drops any device source, so that Change has nothing
  // to fetch. The buffer moved in has exactly width times height pixels.
  texture.Resize(static_cast<int>(image.width), static_cast<int>(image.height));
  texture.Change() = std::move(pixels);
  return true;
}

bool DecodeJpeg(std::string_view bytes, Texture& texture) {
  const std::unique_ptr<void, int (*)(void*)> reader(tjInitDecompress(), &tjDestroy);
  const auto* data = reinterpret_cast<const unsigned char*>(bytes.data());
  int width = 0, height = 0, sampling = 0, space = 0;
  if (tjDecompressHeader3(reader.get(), data, bytes.size(), &width, &height, &sampling, &space) != 0 ||
      !Fits(width, height)) {
    return false;
  }
  std::vector<Color32> pixels(static_cast<std::size_t>(width) * static_cast<std::size_t>(height));
  auto* out = reinterpret_cast<unsigned char*>(pixels.data());
  // A pitch of 0 means rows without gaps, as the vector holds them.
  if (tjDecompress2(reader.get(), data, bytes.size(), out, width, 0, height, TJPF_RGBA, TJFLAG_BOTTOMUP) !=
      0) {
    return false;
  }
  texture.Resize(width, height);
  texture.Change() = std::move(pixels);
  return true;
}

}  // namespace

Color32 ToColor32(const Color& color) {
  const auto byte = [](float x) {
    return static_cast<std::uint8_t>(RoundToInt(std::clamp(x, 0.0f, 1.0f) * 255));
  };
  return {byte(color.r), byte(color.g), byte(color.b), byte(color.a)};
}

void Texture::Resize(int width, int height, Color32 fill) {
  if (!Fits(width, height)) throw std::invalid_argument("a texture cannot have this size");
  width_ = width;
  height_ = height;
  // Every pixel is replaced, so those on the device are dropped without being read.
  source_ = nullptr;
  pixels_.assign(static_cast<std::size_t>(width) * static_cast<std::size_t>(height), fill);
  ++revision_;
}

const std::vector<Color32>& Texture::Pixels() const {
  // The source is cleared before the call, so a source that asks for these pixels meanwhile does
  // not start a second fetch.
  if (source_) std::exchange(source_, nullptr)->ReadPixels(*this, pixels_);
  return pixels_;
}

std::vector<Color32>& Texture::Change() {
  // The caller may write just a few pixels, so the others must be the newest first.
  Pixels();
  ++revision_;
  return pixels_;
}

void Texture::Forget(const PixelSource& source) {
  // Fetches the pixels while the source can still give them. A texture that has another source, or
  // none, is left alone.
  if (source_ == &source) Pixels();
}

std::string EncodePng(const Texture& texture) {
  png_image image{};
  image.version = PNG_IMAGE_VERSION;
  image.width = static_cast<png_uint_32>(texture.Width());
  image.height = static_cast<png_uint_32>(texture.Height());
  image.format = PNG_FORMAT_RGBA;
  image.flags = PNG_IMAGE_FLAG_FAST;  // a little larger, in a third of the time
  const int row = -static_cast<int>(image.width * sizeof(Color32));
  const std::vector<Color32>& pixels = texture.Pixels();
  // Room for the largest possible result; the call below sets the true size, and the string is
  // then cut to it.
  std::string bytes(PNG_IMAGE_PNG_SIZE_MAX(image), '\0');
  png_alloc_size_t size = bytes.size();
  if (!png_image_write_to_memory(&image, bytes.data(), &size, 0, pixels.data(), row, nullptr)) {
    throw std::runtime_error(image.message);
  }
  bytes.resize(size);
  return bytes;
}

// Four bytes decide for PNG; everything else is tried as JPEG, whose header check turns down other
// data.
bool DecodeImage(std::string_view bytes, Texture& texture) {
  return bytes.starts_with("\x89PNG") ? DecodePng(bytes, texture) : DecodeJpeg(bytes, texture);
}

}  // namespace engine
