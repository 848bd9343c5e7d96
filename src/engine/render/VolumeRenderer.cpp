/*
 * Shows a volume texture as glowing haze by adding up the light of parallel slices. AddTo only
 * queues a transparent draw call; when it is painted, Layers cuts the map's box into slices that
 * face the view and passes their triangles to VolumeDevice, which keeps the program and the
 * uploaded maps. The map's own space is the box from 0 to 1, and `mapToWorld` sets it in the
 * world.
 */
#include "engine/render/VolumeRenderer.h"

#include <epoxy/gl.h>

#include <algorithm>
#include <array>
#include <cmath>
#include <glm/gtc/type_ptr.hpp>
#include <map>

#include "engine/reflect/Describe.h"
#include "engine/render/Device.h"
#include "engine/render/GlProgram.h"
#include "engine/render/VolumeTexture.h"

namespace engine {

DESCRIBE(VolumeRenderer) {
  type.Field<&VolumeRenderer::map>("map");
  type.Field<&VolumeRenderer::color>("color");
  type.Field<&VolumeRenderer::source>("source");
  type.Field<&VolumeRenderer::range>("range");
}

namespace {

// More slices look smoother but fill more pixels. The total light hardly changes, since each slice
// is weighted by its thickness.
constexpr int kLayers = 24;

const char* const kVertex = R"(
layout(location = 0) in vec4 corner;  // and the number of its layer
uniform mat4 mapToClip;
out vec3 at;
flat out float layer;
void main() {
  at = corner.xyz;
  layer = corner.w;
  gl_Position = mapToClip * vec4(corner.xyz, 1.0);
}
)";

// A layer adds less than a screen can show. So some pixels get a whole step and others none, and those of
// different layers take turns.
const char* const kFragment = R"(
in vec3 at;
flat in float layer;
uniform sampler3D map;
uniform vec3 light;
uniform mat4 mapToWorld;
uniform vec4 source;  // and its range
out vec4 result;
void main() {
  float grain = fract(52.9829189 * fract(dot(gl_FragCoord.xy, vec2(0.06711056, 0.00583715))));
  float turn = fract(grain + layer * 0.61803399);
  float near = 1.0;
  if (source.w > 0.0) near -= distance((mapToWorld * vec4(at, 1.0)).xyz, source.xyz) / source.w;
  vec3 added = light * texture(map, at).r * max(near, 0.0);
  result = vec4(floor(added * 255.0 + turn) / 255.0, 0.0);
}
)";

/// What renderers of volumes keep on a device.
class VolumeDevice {
 public:
  VolumeDevice() {
    glGenVertexArrays(1, &layout_);
    glGenBuffers(1, &buffer_);
    program_.Use();
    // The sampler stays on unit 0 for good, so Draw must bind the map there.
    glUniform1i(program_.Uniform("map"), 0);
  }
  ~VolumeDevice() {
    for (const auto& [slot, copy] : copies_) glDeleteTextures(1, &copy.name);
    glDeleteVertexArrays(1, &layout_);
    glDeleteBuffers(1, &buffer_);
  }
  VolumeDevice(const VolumeDevice&) = delete;

  void Draw(const VolumeRenderer& shown, const std::vector<glm::vec4>& corners, const glm::mat4& toClip,
            float thickness) {
    // Comes before Bind, which binds to whichever unit is active.
    glActiveTexture(GL_TEXTURE0);
    Bind(*shown.map);
    program_.Use();
    const glm::mat4 mapToClip = toClip * shown.mapToWorld;
    const Color c = shown.color;
    // Light grows with the depth a slice stands for: full red at opacity 0.5 and a thickness of
    // 0.2 adds 0.1.
    const glm::vec3 light = glm::vec3(c.r, c.g, c.b) * c.a * thickness, source = shown.source;
    glUniformMatrix4fv(program_.Uniform("mapToClip"), 1, GL_FALSE, glm::value_ptr(mapToClip));
    glUniformMatrix4fv(program_.Uniform("mapToWorld"), 1, GL_FALSE, glm::value_ptr(shown.mapToWorld));
    glUniform3f(program_.Uniform("light"), light.r, light.g, light.b);
    glUniform4f(program_.Uniform("source"), source.x, source.y, source.z, shown.range);
    glEnable(GL_DEPTH_TEST);
    // Solid things in front still hide the haze, but slices write no depth and so cannot hide one
    // another or what is drawn later.
    glDepthMask(GL_FALSE);
    // The corners of a slice may run either way round on the screen, so neither side may be
    // culled.
    glDisable(GL_CULL_FACE);
    glEnable(GL_BLEND);
    // Colours are summed, while the opacity of the target stays as it was.
    glBlendFuncSeparate(GL_ONE, GL_ONE, GL_ZERO, GL_ONE);
    glBindVertexArray(layout_);
    glBindBuffer(GL_ARRAY_BUFFER, buffer_);
    glBufferData(GL_ARRAY_BUFFER, static_cast<GLsizeiptr>(corners.size() * sizeof(glm::vec4)), corners.data(),
                 GL_STREAM_DRAW);
    glEnableVertexAttribArray(0);
    glVertexAttribPointer(0, 4, GL_FLOAT, GL_FALSE, 0, nullptr);
    glDrawArrays(GL_TRIANGLES, 0, static_cast<GLsizei>(corners.size()));
  }

 private:
  // The life and revision of the map as last uploaded; a difference in either calls for a new
  // upload.
  struct Copy {
    Life life;
    std::uint32_t revision = 0;
    GLuint name = 0;
  };

  void Bind(const VolumeTexture& map) {
    // Frees the textures of maps that no longer live, before the slot is looked up, so that a new
    // map in an old slot starts with a fresh entry.
    std::erase_if(copies_, [](const auto& entry) {
      if (entry.second.life.IsAlive()) return false;
      glDeleteTextures(1, &entry.second.name);
      return true;
    });
    Copy& copy = copies_[map.GetLife().slot];
    if (!copy.name) glGenTextures(1, &copy.name);
    glBindTexture(GL_TEXTURE_3D, copy.name);
    // Returns only after binding, because Draw needs the texture bound even when nothing is
    // uploaded.
    if (copy.life == map.GetLife() && copy.revision == map.Revision()) return;
    copy.life = map.GetLife();
    copy.revision = map.Revision();
    const glm::ivec3 size = map.Size();
    // Rows of single bytes lie without gaps. With the default alignment of 4, a row of 5 cells
    // would be read as 8 bytes.
    glPixelStorei(GL_UNPACK_ALIGNMENT, 1);
    glTexImage3D(GL_TEXTURE_3D, 0, GL_R8, size.x, size.y, size.z, 0, GL_RED, GL_UNSIGNED_BYTE,
                 map.Cells().data());
    // Only level 0 exists, and the default filter for shrinking expects mipmaps, without which the
    // texture counts as incomplete.
    for (const GLenum filter : {GL_TEXTURE_MIN_FILTER, GL_TEXTURE_MAG_FILTER})
      glTexParameteri(GL_TEXTURE_3D, filter, GL_LINEAR);
    // Keeps the opposite side of the map from showing through at the faces of the box.
    for (const GLenum side : {GL_TEXTURE_WRAP_S, GL_TEXTURE_WRAP_T, GL_TEXTURE_WRAP_R})
      glTexParameteri(GL_TEXTURE_3D, side, GL_CLAMP_TO_EDGE);
  }

  GlProgram program_{kVertex, kFragment};
  GLuint layout_ = 0, buffer_ = 0;
  std::map<std::uint32_t, Copy> copies_;  // by slot
};

/// Where a plane cuts the box from 0 to 1, as triangles. Each corner of the box has a depth.
void AddCut(const std::array<float, 8>& depths, float depth, float layer, std::vector<glm::vec4>& triangles) {
  // The bits of the index are the coordinates: corner 5, binary 101, is (1, 0, 1).
  const auto corner = [](int i) { return glm::vec3(i & 1, i >> 1 & 1, i >> 2); };
  std::vector<glm::vec3> cut;
  glm::vec3 middle(0);
  for (int from = 0; from < 8; ++from) {
    // Setting one missing bit leads along an edge, so each of the 12 edges is met once, from its
    // lower corner. A bit already set gives `to == from` and is skipped.
    for (const int axis : {1, 2, 4}) {
      const int to = from | axis;
      const float a = depths[static_cast<std::size_t>(from)], b = depths[static_cast<std::size_t>(to)];
      // Only an edge with its ends on different sides is cut, which also means that `b - a` below
      // is not zero.
      if (to == from || (a < depth) == (b < depth)) continue;
      // Depths of 2 and 4 with the plane at 3 give the point halfway along the edge.
      cut.push_back(glm::mix(corner(from), corner(to), (depth - a) / (b - a)));
      middle += cut.back();
    }
  }
  if (cut.size() < 3) return;
  middle /= static_cast<float>(cut.size());
  // Around the middle, as the plane has them.
  const glm::vec3 across(depths[1] - depths[0], depths[2] - depths[0], depths[4] - depths[0]);
  // Two axes within the plane, to measure angles by. `across` says how depth grows along each side
  // of the box, so it is perpendicular to the slice in map space, even when the map is stretched
  // in the world.
  const glm::vec3 right = glm::normalize(cut.front() - middle),
                  up = glm::cross(glm::normalize(across), right);
  const auto angle = [&](glm::vec3 p) {
    return std::atan2(glm::dot(p - middle, up), glm::dot(p - middle, right));
  };
  // The points were found in the order of the edges. Without sorting by angle, the triangles would
  // overlap and leave gaps.
  std::sort(cut.begin(), cut.end(), [&](glm::vec3 a, glm::vec3 b) { return angle(a) < angle(b); });
  // The cut is convex, so a fan from its first point fills it: six points make four triangles.
  for (std::size_t i = 1; i + 1 < cut.size(); ++i) {
    for (const glm::vec3 p : {cut[0], cut[i], cut[i + 1]}) triangles.emplace_back(p, layer);
  }
}

}  // namespace

class VolumeRenderer::Layers final : public Painter {
 public:
  explicit Layers(const VolumeRenderer& owner) : owner_(owner) {}

  void Paint(Device& device, const glm::mat4& toClip, glm::ivec2 /*size*/) override {
    // The map can be taken away between AddTo and painting.
    if (!owner_.map) return;
    // The view runs through the screen from (x, y, -1) to (x, y, 1).
    const glm::mat4 toWorld = glm::inverse(toClip);
    const auto seen = [&toWorld](float x, float y, float z) {
      const glm::vec4 p = toWorld * glm::vec4(x, y, z, 1);
      return glm::vec3(p) / p.w;
    };
    // Three points of the near plane give the direction of sight, which works for perspective and
    // parallel views alike.
    const glm::vec3 middle = seen(0, 0, -1);
    const glm::vec3 forward = glm::normalize(glm::cross(seen(1, 0, -1) - middle, seen(0, 1, -1) - middle));
    std::array<float, 8> depths;
    for (int i = 0; i < 8; ++i) {
      const glm::vec4 corner(i & 1, i >> 1 & 1, i >> 2, 1);
      // Depth is measured straight ahead, not as distance from the eye, so the slices are flat and
      // parallel to the screen.
      depths[static_cast<std::size_t>(i)] = glm::dot(glm::vec3(owner_.mapToWorld * corner) - middle, forward);
    }
    const auto [near, far] = std::minmax_element(depths.begin(), depths.end());
    const float step = (*far - *near) / kLayers;
    std::vector<glm::vec4> triangles;
    for (int i = kLayers - 1; i >= 0; --i) {
      const auto layer = static_cast<float>(i);
      // Each plane lies in the middle of its layer: depths from 2 to 26 give a step of 1, with
      // planes from 2.5 to 25.5.
      AddCut(depths, *near + (layer + 0.5f) * step, layer, triangles);
    }
    device.Part<VolumeDevice>().Draw(owner_, triangles, toClip, step);
  }

 private:
  const VolumeRenderer& owner_;
};

VolumeRenderer::VolumeRenderer() : layers_(std::make_unique<Layers>(*this)) {}
// Stands after Layers, because deleting the painter needs its whole type.
VolumeRenderer::~VolumeRenderer() = default;

Bounds VolumeRenderer::WorldBounds() const { return Bounds{glm::vec3(0.5f), glm::vec3(1)}.At(mapToWorld); }

void VolumeRenderer::AddTo(DrawList& list) {
  if (!map || color.a <= 0) return;
  DrawCall draw;
  // The call holds a bare pointer, and the painter refers back to this renderer, so the renderer
  // must outlive the painting of the list.
  draw.painter = layers_.get();
  const glm::vec4 middle(WorldBounds().center, 1);
  // Sorted by the view depth of the middle of the box, one value for the whole volume.
  draw.sorting = {SortingLayer(), SortingOrder(), Material::kTransparentQueue, (list.view.view * middle).z};
  list.transparent.push_back(draw);
}

}  // namespace engine
