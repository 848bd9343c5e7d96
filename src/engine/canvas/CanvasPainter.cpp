/*
 * Draws the quads of a canvas with OpenGL, one instance of a four-cornered strip for each quad.
 * CanvasPainter::Paint brings the drawing up to date and gives it to CanvasDevice, which sends
 * changed atlas rows, uploads the quads and draws them batch by batch. A canvas in the world gets
 * here through CanvasRenderer, which enters its painter among the transparent things. The calls in
 * SetLayout, the locations in the vertex shader and the fields of Quad have to agree.
 */
#include "engine/canvas/CanvasPainter.h"

#include <epoxy/gl.h>

#include <cstddef>

#include "engine/canvas/Canvas.h"
#include "engine/canvas/Pictures.h"
#include "engine/canvas/RectTransform.h"
#include "engine/reflect/Describe.h"
#include "engine/render/Device.h"
#include "engine/render/GlProgram.h"
#include "engine/scene/SceneObject.h"

namespace engine {

DESCRIBE(CanvasRenderer) {}

namespace {

// gl_VertexID runs from 0 to 3 within each quad and picks its corner. The value in at is measured
// from the middle and reaches past half the size by the softness and one pixel, which leaves room
// for the fading edge: with a half of (50, 20) and a softness of 4, vertex 3 gets (55, 25).
const char* const kVertex = R"(
layout(location = 0) in vec4 lower;  // corners
layout(location = 1) in vec4 upper;
layout(location = 2) in vec4 lowerPicture;
layout(location = 3) in vec4 upperPicture;
layout(location = 4) in vec4 color0;
layout(location = 5) in vec4 color1;
layout(location = 6) in vec4 color2;
layout(location = 7) in vec4 color3;
layout(location = 8) in vec4 edges;
layout(location = 9) in vec4 form;   // half its size, radius, border
layout(location = 10) in vec3 more;  // softness, radius of the clip, slice
layout(location = 11) in vec4 rim;
layout(location = 12) in uint kind;
uniform mat4 place;
out vec2 pixel, at, pictureAt;
out vec4 color;
flat out vec4 clip, shape, edge;
flat out vec3 soft;
flat out uint ink;

void main() {
  vec2 corners[4] = vec2[4](lower.xy, lower.zw, upper.xy, upper.zw);
  vec2 pictures[4] = vec2[4](lowerPicture.xy, lowerPicture.zw, upperPicture.xy, upperPicture.zw);
  vec4 colors[4] = vec4[4](color0, color1, color2, color3);
  pixel = corners[gl_VertexID];
  pictureAt = pictures[gl_VertexID];
  color = colors[gl_VertexID];
  at = (vec2(gl_VertexID & 1, gl_VertexID >> 1) * 2.0 - 1.0) * (form.xy + more.x + 1.0);
  clip = edges;
  shape = form;
  edge = rim;
  soft = more;
  ink = kind;
  gl_Position = place * vec4(pixel, 0.0, 1.0);
}
)";

// Coverage comes from signed distances in pixels: 0.5 - distance, clamped, is 1 half a pixel
// inside, 0.5 on the edge and 0 half a pixel outside. A slice below half a turn is where two half
// planes overlap, a larger one is their union; 0.25 leaves x > 0 and y > 0, the upper right
// quarter. The ink picks box, icon, letter, picture or plain colour, and the colours come out
// multiplied by their alpha.
const char* const kFragment = R"(
in vec2 pixel, at, pictureAt;
in vec4 color;
flat in vec4 clip, shape, edge;
flat in vec3 soft;
flat in uint ink;
uniform sampler2D letters, icons, picture;
out vec4 result;

// How far a point lies outside a box with round corners; below 0 inside.
float Outside(vec2 point, vec2 halfSize, float radius) {
  radius = min(radius, min(halfSize.x, halfSize.y));
  vec2 q = abs(point) - halfSize + radius;
  return length(max(q, 0.0)) + min(max(q.x, q.y), 0.0) - radius;
}

// The same for a slice of a turn, clockwise from the top.
float Beside(vec2 point, float slice) {
  float angle = slice * 6.2831853, behind = point.y * sin(angle) - point.x * cos(angle);
  return slice < 0.5 ? max(-point.x, -behind) : min(-point.x, -behind);
}

void main() {
  vec2 halfClip = (clip.zw - clip.xy) * 0.5;
  float seen = clamp(0.5 - Outside(pixel - clip.xy - halfClip, halfClip, soft.y), 0.0, 1.0);
  if (soft.z < 1.0) seen *= clamp(0.5 - Beside(at, soft.z), 0.0, 1.0);
  if (seen <= 0.0) discard;
  if (ink == 0u) {
    float outside = Outside(at, shape.xy, shape.z);
    vec4 c = shape.w > 0.0 ? mix(color, edge, clamp(outside + shape.w + 0.5, 0.0, 1.0)) : color;
    float a = soft.x > 0.0 ? 1.0 - smoothstep(-soft.x, soft.x, outside) : clamp(0.5 - outside, 0.0, 1.0);
    result = vec4(c.rgb, 1.0) * (c.a * a);
  } else if (ink == 1u) {
    result = texture(icons, pictureAt) * vec4(color.rgb, 1.0) * color.a;
  } else if (ink == 2u) {
    result = vec4(color.rgb, 1.0) * (color.a * texture(letters, pictureAt).r);
  } else {
    vec4 c = ink == 3u ? texture(picture, pictureAt) * color : color;
    result = vec4(c.rgb, 1.0) * c.a;
  }
  result *= seen;
}
)";

/// What canvases keep on a device.
class CanvasDevice {
 public:
  CanvasDevice() {
    glGenVertexArrays(1, &layout_);
    glGenBuffers(1, &buffer_);
    glBindVertexArray(layout_);
    glBindBuffer(GL_ARRAY_BUFFER, buffer_);
    // With a divisor of 1 an attribute moves on once for each quad, not for each corner.
    for (GLuint i = 0; i <= 12; ++i) {
      glEnableVertexAttribArray(i);
      glVertexAttribDivisor(i, 1);
    }
    MakeTexture(letters_, GL_R8, GL_RED);
    MakeTexture(icons_, GL_RGBA8, GL_RGBA);
    // The textures just made hold no pictures, so both atlases must report all their rows as
    // changed again.
    Pictures::Current().letters.Renew();
    Pictures::Current().icons.Renew();
    // The program must be in use while its samplers are set; it then keeps their units.
    program_.Use();
    glUniform1i(program_.Uniform("picture"), 0);
    glUniform1i(program_.Uniform("letters"), 1);
    glUniform1i(program_.Uniform("icons"), 2);
    place_ = program_.Uniform("place");
  }
  ~CanvasDevice() {
    glDeleteVertexArrays(1, &layout_);
    glDeleteBuffers(1, &buffer_);
    glDeleteTextures(1, &letters_);
    glDeleteTextures(1, &icons_);
  }
  CanvasDevice(const CanvasDevice&) = delete;

  void Draw(Device& device, const Drawing& drawing, const glm::mat4& toClip) {
    if (drawing.quads.empty()) return;
    Pictures& pictures = Pictures::Current();
    glPixelStorei(GL_UNPACK_ALIGNMENT, 1);
    glActiveTexture(GL_TEXTURE1);
    glBindTexture(GL_TEXTURE_2D, letters_);
    Send(pictures.letters, GL_RED);
    glActiveTexture(GL_TEXTURE2);
    glBindTexture(GL_TEXTURE_2D, icons_);
    Send(pictures.icons, GL_RGBA);

    glEnable(GL_BLEND);
    // The shader's colours are already multiplied by alpha, so the source counts in full.
    glBlendFunc(GL_ONE, GL_ONE_MINUS_SRC_ALPHA);
    glDisable(GL_CULL_FACE);
    program_.Use();
    glUniformMatrix4fv(place_, 1, GL_FALSE, &toClip[0][0]);
    glBindVertexArray(layout_);
    glBindBuffer(GL_ARRAY_BUFFER, buffer_);
    glBufferData(GL_ARRAY_BUFFER, static_cast<GLsizeiptr>(drawing.quads.size() * sizeof(Quad)),
                 drawing.quads.data(), GL_STREAM_DRAW);
    std::size_t from = 0;
    // The end of a batch is one past its last quad: ends of 5 and 8 draw quads 0 to 4, then 5 to
    // 7. The attribute pointers move to the first quad of each batch, as this draw call takes no
    // first instance.
    for (const Drawing::Batch& batch : drawing.batches) {
      device.Bind(0, batch.texture.Get());
      SetLayout(from * sizeof(Quad));
      glDrawArraysInstanced(GL_TRIANGLE_STRIP, 0, 4, static_cast<GLsizei>(batch.end - from));
      from = batch.end;
    }
  }

 private:
  static void MakeTexture(GLuint& name, GLint kind, GLenum format) {
    glGenTextures(1, &name);
    glBindTexture(GL_TEXTURE_2D, name);
    glTexImage2D(GL_TEXTURE_2D, 0, kind, Atlas::kSize, Atlas::kSize, 0, format, GL_UNSIGNED_BYTE, nullptr);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, GL_LINEAR);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MAG_FILTER, GL_LINEAR);
  }
  static void Send(Atlas& atlas, GLenum format) {
    // Taking the rows also resets them, so the right texture must already be bound. {kSize, 0}
    // means nothing is new.
    const glm::ivec2 rows = atlas.TakeNews();
    if (rows.x >= rows.y) return;
    glTexSubImage2D(GL_TEXTURE_2D, 0, 0, rows.x, Atlas::kSize, rows.y - rows.x, format, GL_UNSIGNED_BYTE,
                    atlas.Row(rows.x));
  }
  static void SetLayout(std::size_t from) {
    GLuint index = 0;
    const auto add = [&index, from](GLint count, GLenum type, GLboolean isPart, std::size_t offset) {
      glVertexAttribPointer(index++, count, type, isPart, sizeof(Quad),
                            reinterpret_cast<const void*>(from + offset));
    };
    add(4, GL_FLOAT, GL_FALSE, offsetof(Quad, corners));
    add(4, GL_FLOAT, GL_FALSE, offsetof(Quad, corners) + 16);
    add(4, GL_UNSIGNED_SHORT, GL_TRUE, offsetof(Quad, picture));
    add(4, GL_UNSIGNED_SHORT, GL_TRUE, offsetof(Quad, picture) + 8);
    for (std::size_t i = 0; i < 4; ++i) add(4, GL_UNSIGNED_BYTE, GL_TRUE, offsetof(Quad, colors) + i * 4);
    add(4, GL_FLOAT, GL_FALSE, offsetof(Quad, clip));
    // Reads four floats from half onwards, so radius and border must follow it directly in Quad;
    // the next call reads three from softness in the same way.
    add(4, GL_FLOAT, GL_FALSE, offsetof(Quad, half));
    add(3, GL_FLOAT, GL_FALSE, offsetof(Quad, softness));
    add(4, GL_UNSIGNED_BYTE, GL_TRUE, offsetof(Quad, edge));
    glVertexAttribIPointer(index, 1, GL_UNSIGNED_BYTE, sizeof(Quad),
                           reinterpret_cast<const void*>(from + offsetof(Quad, ink)));
  }

  GlProgram program_{kVertex, kFragment};
  GLint place_ = 0;
  GLuint layout_ = 0, buffer_ = 0, letters_ = 0, icons_ = 0;
};

}  // namespace

void CanvasPainter::Paint(Device& device, const glm::mat4& toClip, glm::ivec2 /*size*/) {
  const Canvas& root = canvas_.Root();
  const bool canBeHidden = root.Mode() == CanvasMode::World && !root.isNeverHidden;
  canBeHidden ? glEnable(GL_DEPTH_TEST) : glDisable(GL_DEPTH_TEST);
  // GetDrawing may add pictures to the atlases, so it has to run before Draw sends their rows.
  device.Part<CanvasDevice>().Draw(device, canvas_.GetDrawing(), toClip * root.PixelsToWorld());
}

Bounds CanvasRenderer::WorldBounds() const {
  const auto corners = RectTransform::Need(Owner()).WorldCorners();
  Bounds bounds{corners[0], glm::vec3(0)};
  for (const glm::vec3 corner : corners) bounds.Include(corner);
  return bounds;
}

void CanvasRenderer::AddTo(DrawList& list) {
  auto* canvas = Owner().Get<Canvas>();
  if (!canvas) return;
  DrawCall draw;
  draw.painter = canvas->GetPainter();
  draw.isNeverHidden = canvas->Root().isNeverHidden;
  // Layer and order are those of the Sorter; the last part is the depth of the canvas's position
  // in view space.
  draw.sorting = {canvas->SortingLayer(), canvas->SortingOrder(), Material::kTransparentQueue,
                  (list.view.view * glm::vec4(Owner().Position(), 1)).z};
  list.transparent.push_back(draw);
}

}  // namespace engine
