#include "model/values/IDataHolder.h"

#include "engine/reflect/Describe.h"
#include "model/values/NameMask.h"

namespace ElbrinExtra::DataArchitecture {

DESCRIBE(IDataHolder) {}

const std::vector<std::string>& IDataHolder::DataChannelLabels() const {
  static const std::vector<std::string> none;
  return none;
}

void IDataHolderUtils::InvokeDataChanged(IDataHolder& holder, std::int32_t mask) {
  holder.OnDataChanged(mask);
}
void IDataHolderUtils::InvokeDataChanged(IDataHolder& holder,
                                         std::initializer_list<std::string_view> channelNames) {
  InvokeDataChanged(holder,
                    MaskOfNames(holder.DataChannelLabels(), {channelNames.begin(), channelNames.end()}));
}
void IDataHolderUtils::InvokeDataChangedAll(IDataHolder& holder) { InvokeDataChanged(holder, -1); }

}  // namespace ElbrinExtra::DataArchitecture
