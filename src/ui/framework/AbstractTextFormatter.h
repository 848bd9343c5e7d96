#pragma once
#include "ui/framework/DataBinder.h"

namespace Corvane {

/// Writes a text into a member, anew after each change of what the text is made of.
class AbstractTextFormatter : public engine::Component {
  DESCRIBED(AbstractTextFormatter, engine::Component)

 public:
  DataBinder::Member target;

  virtual std::string Text() const = 0;
  void TriggerChanged();
  /// The same, for events that carry something.
  void Format(const engine::Value& /*ignored*/) { TriggerChanged(); }

 protected:
  template <class T> void Change(T& part, const T& value) {
    part = value;
    TriggerChanged();
  }

 private:
  bool initialized_ = false;
};

}  // namespace Corvane
