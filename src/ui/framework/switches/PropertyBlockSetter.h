#pragma once
#include <string>
#include <vector>

#include "engine/render/Renderer.h"
#include "ui/framework/BindingData.h"

namespace Corvane {

/// Gives a renderer values of its own in place of its material's.
class PropertyBlockSetter : public engine::Component {
  DESCRIBED(PropertyBlockSetter, engine::Component)

 public:
  struct BlockValue {
    DESCRIBED(BlockValue)
    std::string name;
    BindingData value;
  };

  engine::Ref<engine::Renderer> renderer;  // without one, that of its object
  bool setOnEnable = true, clearOnDisable = false;
  std::vector<BlockValue> values;

  void Set();
  void Clear();

  void OnWake() override;
  void OnEnable() override;
  void OnDisable() override;
};

}  // namespace Corvane
