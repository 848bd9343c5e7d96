#pragma once
#include "model/idlekit/ParametersBlueprint.h"

namespace ElbrinExtra::Idle {

/// Names one parameter of a pack.
class AParameterPicker {
  DESCRIBED(AParameterPicker)

 public:
  std::string paramName;

  virtual ~AParameterPicker() = default;
  virtual ParametersBlueprint* Blueprint() const = 0;
  virtual ParameterPack* Pack() const = 0;
  virtual std::shared_ptr<AParameter> Parameter() const;
};

class AManualParameterPicker : public AParameterPicker {
  DESCRIBED(AManualParameterPicker, AParameterPicker)

 public:
  engine::Ref<ParametersBlueprint> blueprint;
  ParametersBlueprint* Blueprint() const override { return blueprint.Get(); }
};

/// The blueprints of the sample's parameters.
class ParametersBlueprintManager : public engine::Asset {
  DESCRIBED(ParametersBlueprintManager, engine::Asset)

 public:
  engine::Ref<ParametersBlueprint> worldParams, shopParams, sectionParams, cageParams;
  static ParametersBlueprintManager* Instance();  // null when there is no such file
};

/// Names a parameter of the sample's current world.
class WorldParameterPicker : public AParameterPicker {
  DESCRIBED(WorldParameterPicker, AParameterPicker)
 public:
  ParametersBlueprint* Blueprint() const override;
  ParameterPack* Pack() const override;
};

}  // namespace ElbrinExtra::Idle
