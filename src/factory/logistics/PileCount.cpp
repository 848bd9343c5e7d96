/*
 * Shows the number of packages in the storage above it in the hierarchy, at the height of the
 * pile. OnFrame compares count and capacity with the last ones and goes on only when one differs.
 * OnWake must run first, as it finds the storage and keeps the text's normal colour.
 */
#include "factory/logistics/PileCount.h"

#include <algorithm>

#include "engine/canvas/Text.h"
#include "engine/reflect/Describe.h"
#include "engine/text/Format.h"
#include "factory/logistics/CommonStorage.h"
#include "factory/logistics/IPackage.h"

DESCRIBE(PileCount) {
  type.Field<&PileCount::text>("text");
  type.Field<&PileCount::fullColor>("fullColor");
}

void PileCount::OnWake() {
  pile_ = Owner().GetInParents<CommonStorage>();
  color_ = text->GetColor();
}

void PileCount::OnFrame() {
  const IStorageData* goods = pile_->Data();
  const float count = goods ? goods->Count() : 0, capacity = goods ? goods->Capacity() : 0;
  if (count == count_ && capacity == capacity_) return;
  count_ = count;
  capacity_ = capacity;
  const std::vector<IPackage*> packages = pile_->Packages();
  text->Owner().Parent()->SetActive(!packages.empty());
  if (packages.empty()) return;
  // Full means that the room left is smaller than the first package: capacity 10 and count 9.5
  // leave 0.5, too little for a volume of 1.
  const bool isFull = capacity - count < packages.front()->VolumeCost();
  text->SetColor(isFull ? fullColor : color_);
  // A full pile shows its number of packages twice, such as 9 / 9, since capacity is a volume and
  // not a number of packages.
  text->SetText(engine::Format(isFull ? "{0} / {0}" : "{0}", packages.size()));
  Owner().SetLocalPosition({0, pile_->Height(), 0});
}
