/*
 * Reads an SVG with librsvg and draws it through cairo into a texture. The constructor settles the
 * style and the size, and the handle it makes lives until the destructor. DrawTo can then run for
 * textures of different sizes, turning cairo's pixels into the texture's own layout each time.
 */
#include "engine/render/SvgImage.h"

#include <librsvg/rsvg.h>

#include <memory>
#include <stdexcept>

namespace engine {
namespace {

// Takes over the error: its message is copied before it is freed. A null error gets a general
// text.
[[noreturn]] void Fail(GError* error) {
  const std::string text = error ? error->message : "unreadable drawing";
  g_clear_error(&error);
  throw std::runtime_error(text);
}

}  // namespace

SvgImage::SvgImage(std::string_view svg, std::string_view style) {
  GError* error = nullptr;
  handle_ = rsvg_handle_new_from_data(reinterpret_cast<const guint8*>(svg.data()), svg.size(), &error);
  if (!handle_) Fail(error);
  if (!style.empty() &&
      !rsvg_handle_set_stylesheet(static_cast<RsvgHandle*>(handle_),
                                  reinterpret_cast<const guint8*>(style.data()), style.size(), &error)) {
    // The destructor does not run when a constructor throws, so the handle is released here.
    g_object_unref(handle_);
    Fail(error);
  }
  gdouble width = 0, height = 0;
  // Sizes in percent, for example, have no fixed number of pixels. The view box then gives the
  // size, and 64 by 64 is the starting value for it.
  if (!rsvg_handle_get_intrinsic_size_in_pixels(static_cast<RsvgHandle*>(handle_), &width, &height)) {
    gboolean hasWidth, hasHeight, hasBox;
    RsvgLength w, h;
    RsvgRectangle box{0, 0, 64, 64};
    rsvg_handle_get_intrinsic_dimensions(static_cast<RsvgHandle*>(handle_), &hasWidth, &w, &hasHeight, &h,
                                         &hasBox, &box);
    width = box.width;
    height = box.height;
  }
  size_ = {width, height};
}

SvgImage::~SvgImage() { g_object_unref(handle_); }

void SvgImage::DrawTo(Texture& texture) const {
  const int width = texture.Width(), height = texture.Height();
  const std::unique_ptr<cairo_surface_t, void (*)(cairo_surface_t*)> surface(
      cairo_image_surface_create(CAIRO_FORMAT_ARGB32, width, height), &cairo_surface_destroy);
  const std::unique_ptr<cairo_t, void (*)(cairo_t*)> cairo(cairo_create(surface.get()), &cairo_destroy);
  const RsvgRectangle box{0, 0, static_cast<double>(width), static_cast<double>(height)};
  GError* error = nullptr;
  if (!rsvg_handle_render_document(static_cast<RsvgHandle*>(handle_), cairo.get(), &box, &error)) Fail(error);
  // Cairo may still hold back drawing; its memory may be read only after a flush.
  cairo_surface_flush(surface.get());

  const unsigned char* row = cairo_image_surface_get_data(surface.get());
  std::vector<Color32>& pixels = texture.Change();
  // Cairo's first row is the top one and the texture's first is the bottom one, so y counts down
  // while `row` moves on. A stride can be longer than the visible row.
  for (int y = height - 1; y >= 0; --y, row += cairo_image_surface_get_stride(surface.get())) {
    for (int x = 0; x < width; ++x) {
      const unsigned char* in = row + x * 4;  // blue, green, red, opacity
      const int a = in[3];
      // Cairo stores colours already multiplied by opacity, and this undoes it, rounding to
      // nearest: 64 at opacity 128 becomes (16320 + 64) / 128 = 128. Opacity 0 gives black instead
      // of a division by zero.
      const auto plain = [a](int c) { return static_cast<std::uint8_t>(a ? (c * 255 + a / 2) / a : 0); };
      pixels[static_cast<std::size_t>(y * width + x)] = {plain(in[2]), plain(in[1]), plain(in[0]), in[3]};
    }
  }
}

}  // namespace engine
