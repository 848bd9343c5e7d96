#pragma once
#include "engine/reflect/Type.h"
#include "engine/scene/Component.h"

namespace Corvane {

/// Lets a developer bring the game to the server, and back.
class CloudSaveTest : public engine::Component {
  DESCRIBED(CloudSaveTest, engine::Component)

 public:
  void Upload();
  void Download();
};

}  // namespace Corvane
