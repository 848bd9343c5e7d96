#include "model/values/DataSetter.h"

#include "engine/reflect/Describe.h"
#include "engine/scene/SceneObject.h"

namespace ElbrinExtra::DataArchitecture {

DESCRIBE(SetRule) {
  type.Field<&SetRule::getPath>("getPath");
  type.Field<&SetRule::setTarget>("setTarget");
  type.Field<&SetRule::converter>("converter");
}
DESCRIBE(DataSetter) {
  type.Field<&DataSetter::setOnEnable>("setOnEnable");
  type.Field<&DataSetter::dataSource>("dataSource");
  type.Field<&DataSetter::listenChannels>("listenChannels");
  type.Field<&DataSetter::setRules>("setRules");
  type.Method<&DataSetter::Set>("Set");
}
DESCRIBE(TestDataGiver) {}

void SetRule::Set(const engine::Ref<engine::Object>& source) {
  if (!getTarget_ || getTarget_->target != source) {
    getTarget_.emplace();
    getTarget_->target = source;
    getTarget_->path = getPath;
  }
  setTarget.SetValue(converter.Convert(getTarget_->Value()));
}

void DataSetter::Set() {
  for (SetRule& rule : setRules) rule.Set(dataSource);
}

void DataSetter::UpdateChildrenSetters(const engine::Component& component, bool includeInactive) {
  for (DataSetter* setter : component.Owner().GetAllInChildren<DataSetter>(includeInactive)) setter->Set();
}

void DataSetter::OnEnable() {
  if (auto* holder = dynamic_cast<IDataHolder*>(dataSource.Get())) {
    holder->OnDataChanged.Set<&DataSetter::OnSourceChanged>(this);
  }
  if (setOnEnable) Set();
}
void DataSetter::OnDisable() {
  if (auto* holder = dynamic_cast<IDataHolder*>(dataSource.Get())) {
    holder->OnDataChanged.Remove<&DataSetter::OnSourceChanged>(this);
  }
}

void DataSetter::OnSourceChanged(std::int32_t mask) {
  if (mask & listenChannels) Set();
}

const std::vector<std::string>& TestDataGiver::DataChannelLabels() const {
  static const std::vector<std::string> labels{"A", "B", "C", "D", "E", "F", "G", "H", "I", "J", "K"};
  return labels;
}

}  // namespace ElbrinExtra::DataArchitecture
