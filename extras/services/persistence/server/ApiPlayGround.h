#pragma once
#include "engine/reflect/Type.h"
#include "engine/scene/Component.h"

namespace Corvane::Server {

/// A place in a scene where developers can try questions to the server; it does nothing by itself.
class ApiPlayGround : public engine::Component {
  DESCRIBED(ApiPlayGround, engine::Component)
};

}  // namespace Corvane::Server
