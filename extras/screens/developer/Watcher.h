#pragma once
#include <vector>

#include "engine/object/Event.h"
#include "engine/reflect/Type.h"
#include "engine/scene/Component.h"

namespace engine {
class Font;
}

/// Tells when the picture that holds all letters was full and has begun anew.
class Watcher : public engine::Component {
  DESCRIBED(Watcher, engine::Component)

 public:
  std::vector<engine::Ref<engine::Font>> fonts;  // named in the log
  engine::Event<> ShouldRepaint;

  void OnWake() override;
  void OnFrame() override;

 private:
  std::uint32_t seen_ = 0;
};
