#include "model/values/MonoValue.h"

namespace ElbrinExtra::DataArchitecture {

DESCRIBE(MonoValue) { type.Field<&MonoValue::OnAfterValueChanged>("OnAfterValueChanged"); }

const std::vector<std::string>& MonoValue::DataChannelLabels() const {
  static const std::vector<std::string> labels{"Value"};
  return labels;
}

void MonoValue::InvokeMainEvent() {
  OnValueChanged();
  IDataHolderUtils::InvokeDataChangedAll(*this);
  InvokeValueChanged();
  OnAfterValueChanged();
}

}  // namespace ElbrinExtra::DataArchitecture
