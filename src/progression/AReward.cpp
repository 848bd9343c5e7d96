#include "progression/AReward.h"

#include "engine/reflect/Describe.h"

DESCRIBE(AReward) {
  type.Method<&AReward::Avail>("Avail");
  type.Method<&AReward::Consume>("Consume");
  type.Method<&AReward::Reject>("Reject");
}

void AReward::Reset() {
  IsAvailable.OnValueChanged.Clear();
  IsAvailable.SilentSet(false);
}

void AReward::ToggleAvail() {
  if (IsAvailable) {
    IsAvailable.SetValue(false);
  } else {
    Avail();
  }
}

void AReward::Avail() {
  IsAvailable.SetValue(true);
  OnAvail(*this);
}
void AReward::Consume() {
  IsAvailable.SetValue(false);
  OnConsume(*this);
}
void AReward::Reject() {
  IsAvailable.SetValue(false);
  OnReject(*this);
}
