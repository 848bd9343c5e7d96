#pragma once
#include <initializer_list>
#include <string>
#include <string_view>
#include <vector>

#include "engine/object/Event.h"
#include "engine/reflect/Type.h"

namespace ElbrinExtra::DataArchitecture {

/// Its data comes in channels. Bit i of a mask stands for channel i, and -1 for all of them.
class IDataHolder {
  DESCRIBED(IDataHolder)

 public:
  virtual ~IDataHolder() = default;
  engine::Event<std::int32_t> OnDataChanged;
  /// The names of the channels.
  virtual const std::vector<std::string>& DataChannelLabels() const;
};

namespace IDataHolderUtils {
void InvokeDataChanged(IDataHolder& holder, std::int32_t mask);
/// Unknown names count for nothing.
void InvokeDataChanged(IDataHolder& holder, std::initializer_list<std::string_view> channelNames);
void InvokeDataChangedAll(IDataHolder& holder);
}  // namespace IDataHolderUtils

}  // namespace ElbrinExtra::DataArchitecture
