#pragma once
#include <glm/vec2.hpp>

#include "app/start/Attention.h"
#include "app/start/PictureFit.h"
#include "engine/audio/Speaker.h"
#include "engine/object/Object.h"
#include "engine/platform/Window.h"
#include "engine/render/Device.h"

/// The game as the player has it: seen, heard and touched.
class GameWindow : public engine::Object {
 public:
  explicit GameWindow(glm::ivec2 size);
  /// Until the player closes it, or the game ends itself. While the player is elsewhere, time stands still.
  void Play();

 private:
  bool IsOpen();
  void Draw();
  void EndFrame();

  engine::Window window_;
  engine::Device device_;
  engine::Speaker speaker_;
  Attention attention_;
  PictureFit fit_;
  bool isCatchingUp_ = false;  // this frame is followed by another before a picture
  int unseen_ = 0;             // frames since the last picture
};
