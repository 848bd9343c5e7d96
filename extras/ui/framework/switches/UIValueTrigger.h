#pragma once
#include <memory>

#include "engine/scene/Component.h"
#include "ui/framework/IValueTrigger.h"

namespace Corvane {

/// Several triggers as one, so that a condition can wait for any of their categories. They are counted once,
/// when it wakes.
class UIValueTrigger : public engine::Component, public IValueTrigger {
  DESCRIBED(UIValueTrigger, engine::Component, IValueTrigger)

 public:
  class Provider : public engine::Object {
    DESCRIBED(Provider, engine::Object)

   public:
    engine::Ref<IValueTrigger> provider;
    std::string prefix;

    engine::Event<Provider&, int, double> ValueChanged;
    int Min = -1, Max = -1;  // its share of all categories

    void Setup(int min);
    std::vector<std::string> CategoryNames() const;

   private:
    void OnValueChanged(int category, double value) { ValueChanged(*this, category, value); }
  };

  std::vector<std::shared_ptr<Provider>> providers;

  std::vector<std::string> CategoryNames() const override;
  double GetCategoryValue(int category) const override;  // 0 for an unknown one
  std::string GetDescription(int, double) const override { return {}; }
  std::pair<bool, std::string> Validate(int, double) const override { return {true, {}}; }

  void OnWake() override;

 private:
  void OnProviderChanged(Provider& provider, int category, double value);
};

}  // namespace Corvane
