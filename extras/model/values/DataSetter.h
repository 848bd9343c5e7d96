#pragma once
#include <optional>

#include "engine/scene/Component.h"
#include "model/values/Converter.h"
#include "model/values/IDataHolder.h"
#include "model/values/ReflectionTarget.h"

namespace ElbrinExtra::DataArchitecture {

/// Copies one member, converted, into another.
class SetRule {
  DESCRIBED(SetRule)

 public:
  std::vector<std::string> getPath;  // from the source; looked up once for each source
  ReflectionTarget setTarget;
  DataArchitecture::Converter converter;

  void Set(const engine::Ref<engine::Object>& source);

 private:
  std::optional<ReflectionTarget> getTarget_;
};

/// Copies members of a source into others, when it is enabled and whenever the source tells of a change.
class DataSetter : public engine::Component {
  DESCRIBED(DataSetter, engine::Component)

 public:
  bool setOnEnable = true;
  engine::Ref<engine::Object> dataSource;
  std::int32_t listenChannels = 1;  // a bit for each channel of the source that counts
  std::vector<SetRule> setRules;

  void Set();
  /// On the object of the component and below it.
  static void UpdateChildrenSetters(const engine::Component& component, bool includeInactive);

  void OnEnable() override;
  void OnDisable() override;

 private:
  void OnSourceChanged(std::int32_t mask);
};

/// A source with channels to try setters with.
class TestDataGiver : public engine::Component, public IDataHolder {
  DESCRIBED(TestDataGiver, engine::Component, IDataHolder)
 public:
  const std::vector<std::string>& DataChannelLabels() const override;
};

}  // namespace ElbrinExtra::DataArchitecture
