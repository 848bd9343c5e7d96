#pragma once
#include <string>
#include <vector>

#include "ui/framework/DataBinder.h"
#include "utility/runtime/EventType.h"

namespace engine {
class Text;
}

namespace Corvane {

/// Writes texts of the player's language into labels and other members, again whenever the language changes.
class Localizable : public engine::Component {
  DESCRIBED(Localizable, engine::Component)

 public:
  struct Target {
    DESCRIBED(Target)

    std::string key;
    DataBinder::Member target;  // none: the text on this object
    DataConverter converter;
  };

  std::int32_t priority = 0;  // among those that hear of a new language
  std::vector<Target> targets;

  void Localize();
  /// After the targets have changed.
  void RebindTarget();

  void OnWake() override { RebindTarget(); }
  void OnEnable() override;
  void OnDisable() override;

 private:
  void OnLanguageChanged(EventType /*event*/, const engine::Value& /*data*/) { Localize(); }

  std::vector<engine::Ref<engine::Text>> labels_;  // they are emptied before they get their texts
};

}  // namespace Corvane
