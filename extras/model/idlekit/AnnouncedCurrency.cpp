#include "model/idlekit/AnnouncedCurrency.h"

#include "model/idlekit/EventDispatcher.h"

namespace ElbrinExtra::Idle {

AnnouncedCurrency::AnnouncedCurrency(std::string name) : name_(std::move(name)) {
  OnValueChanged.Add<&AnnouncedCurrency::TellValue>(this);
  OnDisplayValueChanged.Add<&AnnouncedCurrency::TellDisplayValue>(this);
}

void AnnouncedCurrency::TellValue() { EventDispatcher::Instance().Dispatch(name_ + "Changed", Value()); }
void AnnouncedCurrency::TellDisplayValue() {
  EventDispatcher::Instance().Dispatch(name_ + "DisplayChanged", DisplayValue());
}

}  // namespace ElbrinExtra::Idle
