#pragma once
#include <string>
#include <vector>

#include "engine/base/Color.h"
#include "engine/scene/Component.h"
#include "model/values/IDataHolder.h"
#include "utility/runtime/ObjectExtensions.h"

class TextBuilder_V1;

/// Colours the texts of all builders on its object and below that ask for it.
class TextBuilderOverrider : public engine::Component, public ElbrinExtra::DataArchitecture::IDataHolder {
  DESCRIBED(TextBuilderOverrider, engine::Component, ElbrinExtra::DataArchitecture::IDataHolder)

 public:
  struct ConfigBase {
    DESCRIBED(ConfigBase)
    bool useOverrideColor = false;
    engine::Color overrideColor{1, 1, 1, 1};
  };
  ConfigBase config;

  const ConfigBase& Config() const { return config; }
  const std::vector<engine::Ref<TextBuilder_V1>>& Builders() const;
  bool UseOverrideColor() const { return config.useOverrideColor; }
  void SetUseOverrideColor(bool use);
  engine::Color OverrideColor() const { return config.overrideColor; }
  void SetOverrideColor(engine::Color color);

  std::string ProcessText(const std::string& text) const;

 private:
  void InvokeChangedAndUpdateBuilders();

  mutable ElbrinExtra::ObjectExtensions::CachedList<TextBuilder_V1> builders_;
};
