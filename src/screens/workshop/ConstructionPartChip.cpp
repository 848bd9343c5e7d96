#include "screens/workshop/ConstructionPartChip.h"

#include "engine/reflect/Describe.h"
#include "engine/render/Sprite.h"
#include "screens/workshop/WorkshopPictures.h"

DESCRIBE(ConstructionPartChip) {
  type.Field<&ConstructionPartChip::pictures>("pictures");
  type.Property<&ConstructionPartChip::Icon>("Icon");
  type.Property<&ConstructionPartChip::State>("State");
}

engine::Sprite* ConstructionPartChip::Icon() const {
  const auto* part = pictures && Data() ? pictures->FindPart(Data()->ID()) : nullptr;
  return part ? part->icon.Get() : nullptr;
}

std::int32_t ConstructionPartChip::State() const {
  const auto look = [part = Data()] {
    if (!part) return Look::ToCome;
    if (part->HasCompleted) return Look::Done;
    if (part->HasStarted) return Look::Building;
    return part->HasPaid ? Look::Paid : Look::ToCome;
  };
  return static_cast<std::int32_t>(look());
}

void ConstructionPartChip::Listen(bool listen) {
  if (!Data()) return;
  Follow<&ConstructionPartChip::OnStateChanged>(Data()->OnStateChanged, this, listen);
}
