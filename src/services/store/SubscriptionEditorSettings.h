#pragma once
#include <string>
#include <string_view>
#include <vector>

#include "engine/content/Asset.h"

namespace Corvane {

/// What an EditorStore would say of a subscription.
struct SubscriptionEditorSetting {
  DESCRIBED(SubscriptionEditorSetting)

  std::string productId;
  bool subscribed = false, trial = false;
};

class SubscriptionEditorSettings : public engine::Asset {
  DESCRIBED(SubscriptionEditorSettings, engine::Asset)

 public:
  std::vector<SubscriptionEditorSetting> settings;

  /// Null without one.
  SubscriptionEditorSetting* Find(std::string_view productId);
  /// A new one where there is none.
  SubscriptionEditorSetting& OptionalAdd(std::string_view productId);
  /// Nothing is subscribed any more.
  void DoClear();
};

}  // namespace Corvane
