#pragma once
#include <string>
#include <vector>

#include "ui/framework/switches/ConstantBinder.h"

namespace Corvane {

/// Gives a part of the interface one of several looks.
class StateSwitcher : public engine::Component {
  DESCRIBED(StateSwitcher, engine::Component)

 public:
  using Binder = ConstantBinder;

  class State {
    DESCRIBED(State)

   public:
    std::string name;  // for those who read the file
    std::vector<Binder> bindings;

    const std::vector<Binder>& Bindings() const { return bindings; }
    /// The members are looked up the first time.
    void Apply();
    /// They are looked up again.
    void ForceApply();

   private:
    bool initialized_ = false;
  };

  std::vector<State> states = std::vector<State>(1);

  const std::vector<State>& States() const { return states; }
  std::int32_t StateCount() const { return static_cast<std::int32_t>(states.size()); }
  void Apply(std::int32_t index);
  void Switch(std::int32_t index) { Apply(index); }
};

}  // namespace Corvane
