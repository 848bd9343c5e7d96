#pragma once
#include <vector>

#include "engine/scene/Component.h"
#include "utility/triggers/AGroupee.h"

namespace ElbrinExtra {

/// Follows the groupees on its object and below, and tells when one of them has changed.
class AGrouper : public engine::Component {
  DESCRIBED(AGrouper, engine::Component)

 public:
  using GrouperEvent = ObjectEvent;  // gets this component
  struct ConfigBase {
    DESCRIBED(ConfigBase)
    std::string tag;                      // for those who read the file
    bool rechildOnEnable = false;         // it looks for its groupees each time that it is enabled
    bool triggerOnEnable = true;          // it tells then as well
    bool triggerWhenDisabled = false;     // it tells of changes while it is disabled
    bool includeDisabledChild = true;     // it finds inactive ones too
    bool aggregateDisabledChild = false;  // those that are switched off count
    GrouperEvent onChanged;
  };
  ConfigBase baseConfig;
  engine::Event<AGrouper*> OnChanged;

  const ConfigBase& Config() const { return baseConfig; }
  const std::vector<engine::Ref<AGroupee>>& AChildren() const { return children_; }
  virtual bool IsChildAggregable(const AGroupee& child) const;
  /// Those that count now.
  std::vector<AGroupee*> AggregableChildren() const;
  virtual engine::Value GenericGroupValue() const { return {}; }

  void ResetChildren();
  void AddChild(AGroupee* child);
  void RemoveChild(AGroupee* child);

  void OnWake() override { ResetChildren(); }
  void OnEnable() override;

 protected:
  /// Whether it is of the kind that this one groups.
  virtual bool Suits(const AGroupee&) const { return true; }
  virtual void InvokeChanged();

 private:
  void InvokeChildChanged(AGroupee* child);
  std::vector<engine::Ref<AGroupee>> children_;
};

}  // namespace ElbrinExtra
