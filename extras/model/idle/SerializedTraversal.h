#pragma once
#include "engine/reflect/Type.h"
#include "engine/scene/Component.h"

namespace Corvane {

/// For authors: lists the parameters that an object leads to.
class SerializedTraversal : public engine::Component {
  DESCRIBED(SerializedTraversal, engine::Component)

 public:
  engine::Ref<engine::Object> target;
  std::vector<engine::Ref<engine::Object>> descendants;  // what Find found

  void Find();
};

}  // namespace Corvane
