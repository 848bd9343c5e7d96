#pragma once
#include <map>
#include <memory>
#include <typeindex>
#include <vector>

#include "engine/render/DrawList.h"

namespace engine {

class GlProgram;

/// How much work goes into the picture.
struct Quality {
  bool smoothEdges = true;
  float resolution = 1;  // of the world, beside that of the screen; signs and painters over it keep theirs
  std::int32_t samples = 1;  // for each pixel
  std::int32_t shadowSize = 2048;
  std::int32_t movingShadowSize = 2048;  // of what does not rest; at most as large
  std::int32_t shadowSamples = 9;        // 0, 4 or 9
};

/// Turns draw lists into calls of OpenGL 3.3. Its thread has a context from before it is made until after its
/// end.
class Device {
 public:
  Device();
  ~Device();
  Device(const Device&) = delete;
  Device& operator=(const Device&) = delete;
  /// The one that draws the game; null when nobody looks.
  static Device* Current();

  Quality quality;
  Ref<Texture> screen;  // takes the place of the window; it has the size of the Screen

  void Draw(const Picture& picture);
  void Draw(const DrawList& list);
  /// How many calls the last list took, without those of painters.
  int Calls() const { return calls_; }

  // ---- for painters
  /// Binds a texture, up to date, to a unit. Null is white.
  void Bind(int unit, const Texture* texture);
  /// What a painter keeps on this device: one T, made when it is first asked for, ended with the device.
  template <class T> T& Part() {
    std::shared_ptr<void>& part = parts_[typeid(T)];
    if (!part) part = std::make_shared<T>();
    return *static_cast<T*>(part.get());
  }

 private:
  struct Resources;
  enum class Pass : std::uint8_t { Shadows, Resting, Solid, Transparent };

  glm::ivec2 BindOutput(Texture* target);
  void BindScene(glm::ivec2 size);
  void SetFrame(const DrawList& list);
  void DrawShadows(const DrawList& list);
  const std::vector<DrawCall>& DrawResting(const DrawList& list, glm::ivec2 size);
  void DrawWorld(const DrawList& list, const std::vector<DrawCall>& solid);
  void DrawAll(const DrawList& list, const std::vector<DrawCall>& draws, Pass pass);
  void UseSurface(const Look& look, Pass pass);
  void DrawPatches(const std::vector<Patch>& patches, bool shine);
  void DrawHalos(const DrawList& list);
  void Soften(glm::ivec2 size, float reach);
  void ShowScene(glm::ivec2 size, const Color& filter, float reach);
  void DrawPicture(const GlProgram& program, unsigned picture, glm::ivec2 size, const Color& filter);

  std::unique_ptr<Resources> gl_;
  std::map<std::type_index, std::shared_ptr<void>> parts_;
  int calls_ = 0;
  bool signsWait_ = false;              // until a coarser world fills the screen
  std::vector<const DrawCall*> signs_;  // that wait
};

}  // namespace engine
