#pragma once
#include "ui/framework/popups/Popup.h"
#include "utility/runtime/ObjectExtensions.h"

class Blueprint;
class BlueprintView;

/// One blueprint, with its pieces.
class BlueprintPopup : public Corvane::Popup {
  DESCRIBED(BlueprintPopup, Corvane::Popup)

 public:
  ::Blueprint* Blueprint() const { return blueprint_.Get(); }
  void SetBlueprint(::Blueprint* blueprint);
  /// All that it holds, looked up once.
  const std::vector<engine::Ref<BlueprintView>>& BlueprintViews() const;

 protected:
  void OnBeginShow(const engine::Value& data, bool animated) override;
  void OnResumed() override { SetBlueprint(Blueprint()); }  // its views let go while they are hidden
  void OnDismissed() override { SetBlueprint(nullptr); }

 private:
  engine::Ref<::Blueprint> blueprint_;
  mutable ElbrinExtra::ObjectExtensions::CachedList<BlueprintView> views_;
};
