#pragma once
#include <cstdint>
#include <glm/mat4x4.hpp>
#include <glm/vec2.hpp>
#include <glm/vec3.hpp>
#include <glm/vec4.hpp>
#include <memory>
#include <span>
#include <vector>

#include "engine/base/Color.h"
#include "engine/base/Rect.h"
#include "engine/render/Material.h"
#include "engine/render/Mesh.h"

// What one camera sees, as plain data. A device, or a test, takes it from here within the same frame.

namespace engine {

class Painter;
class Renderer;

/// Where a picture is taken from.
struct View {
  glm::mat4 view{1}, projection{1};
  glm::vec3 eye{0};
  glm::mat4 ToClip() const { return projection * view; }
  glm::vec3 Forward() const { return {view[0][2], view[1][2], view[2][2]}; }
  bool IsOrthographic() const { return projection[3][3] == 1; }
  /// The direction from a point to where it is seen from.
  glm::vec3 ToEye(glm::vec3 point) const {
    return IsOrthographic() ? -Forward() : glm::normalize(eye - point);
  }
};

/// One copy of a mesh.
struct Instance {
  glm::vec4 rows[3];  // of the matrix that places it
  Color32 color;
  std::uint32_t effects;        // half floats: the part that is blended (below 0: from both ends), trembling
  std::uint32_t textureScale;   // half floats
  std::uint32_t textureOffset;  // two parts of 65535
};

/// The plain part of a look.
struct Surface {
  Color32 blendColor;
  float sway = 0;
  Shading shading = Shading::Lit;
  Blending blending = Blending::Opaque;
  bool twoSided = false, receivesShadows = true, blends = false;
  bool mirrored = false;  // its place shows the back of each triangle
  bool operator==(const Surface&) const = default;
};

/// What instances must have in common to be drawn together.
struct Look {
  Ref<const Texture> texture, blendTexture;
  Surface surface;
  bool operator==(const Look&) const = default;
};

/// The order among transparent things.
struct Sorting {
  int layer = 0, order = 0, queue = Material::kTransparentQueue;
  float distance = 0;  // the farthest first
};

/// One call: a sub-mesh, drawn once for each of its instances.
struct DrawCall {
  const Mesh* mesh = nullptr;
  std::uint32_t subMesh = 0;
  Look look;
  std::uint32_t first = 0, count = 0;
  Sorting sorting;
  Painter* painter = nullptr;  // in place of all the above
  glm::mat4 painterToWorld{1};
  bool isNeverHidden = false;  // what the painter draws
};

/// A soft dark or light patch on the ground.
struct Patch {
  glm::vec4 shape;  // half its size in x and z, softness, turn
  glm::vec4 place;
  glm::vec4 color;
};

struct Halo {
  glm::vec4 place;  // and radius
  glm::vec4 color;
};

struct LampLight {
  glm::vec4 place;  // and range
  glm::vec4 color;
};

/// Light and air. Colours are linear.
struct Light {
  glm::vec3 sunDirection{0, -1, 0}, sun{0}, above{1}, below{1};
  glm::vec3 haze{0};  // as shown, not linear
  float hazeFrom = 0, hazeTo = 0, hazeMost = 0;
  float exposure = 1;
  bool shadows = false;
  float shadowRange = 1;  // in metres, from the nearest to the farthest depth of the sun's view
};

enum class Clear : std::uint8_t {
  Haze,   // the colour of the haze, or the camera's own when there is none
  Color,  // the camera's own
  Depth,  // it draws over what others have drawn
};
DESCRIBED_ENUM(Clear, Haze, Color, Depth)

/// Where a copy of a mesh stands, and its colour on top of the material's.
struct Copy {
  glm::mat4 place{1};
  Color color;
};

struct DrawList {
  View view, sun;
  Light light;
  Rect viewport{0, 0, 1, 1};  // the part of the target
  Texture* target = nullptr;  // the screen, if there is none
  Clear clear = Clear::Haze;
  Color background;
  Color filter;        // that the finished picture is shown through
  float softness = 0;  // of that picture, on a screen whose shorter side has 1080 pixels
  float time = 0;

  std::vector<Instance> instances;
  std::vector<DrawCall> shadows, solid, transparent;  // in their order
  std::vector<Patch> pools, contacts;                 // what lamps light on the ground, what stands on it
  std::vector<Halo> halos;
  std::vector<LampLight> lamps;
  std::vector<std::shared_ptr<Mesh>> meshes;  // made for this picture alone
  std::vector<Painter*> overlays;             // over the finished picture, in the world's space

  /// Empties it. The lists keep their memory.
  void Reset();
  /// Copies of a mesh for this picture alone, with the look of one slot of the renderer. Transparent ones are
  /// sorted as one, by the distance of the renderer's middle.
  void AddCopies(const Renderer& renderer, const Mesh& mesh, std::span<const Copy> copies, int slot = 0);
};

/// All that the screen shows in one frame.
struct Picture {
  std::vector<DrawList> cameras;
  std::vector<Painter*> overlays;  // over everything, in pixels from the lower left corner
};

/// Draws what this folder knows nothing of, such as the user interface. It keeps a plain list of its own, and
/// turns it into calls of the device here.
class Painter {
 public:
  virtual ~Painter() = default;
  /// `toClip` leads from the painter's space to the target, which has `size` pixels. The device is in any
  /// state, and may be left in any.
  virtual void Paint(class Device& device, const glm::mat4& toClip, glm::ivec2 size) = 0;
};

}  // namespace engine
