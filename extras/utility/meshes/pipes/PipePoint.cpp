#include "utility/meshes/pipes/PipePoint.h"

#include <glm/gtc/quaternion.hpp>

#include "engine/base/Vectors.h"

using glm::vec3;

namespace ElbrinExtra::PipeMesh {

using ChangeFlagsExt::ContainsAny;

PipePoint::PipePoint() {
  flagChanges_.OnChanged = {this, [this](ChangeFlags flags) { InvokeChanged(flags); }};
}

// ---- changes

void PipePoint::InvokeChanged(ChangeFlags flags) {
  if (!isMassModifying_) OnChanged(this, flags);
}

void PipePoint::Change(ChangeFlags flag) {
  if (!isMassModifying_) flagChanges_.Change(flag);
}

void PipePoint::BeginChanges() {
  if (!isMassModifying_) flagChanges_.Begin();
}

void PipePoint::EndChanges() {
  if (!isMassModifying_) flagChanges_.End();
}

void PipePoint::SetRadius(float radius) {
  if (radius == radius_) return;
  radius_ = radius;
  Change(ChangeFlags::Radius);
}

void PipePoint::SetDir(vec3 dir) {
  if (dir == Dir()) return;
  Base::SetDir(dir);
  Change(ChangeFlags::Dir);
}

void PipePoint::SetUp(vec3 up) {
  if (up == Up()) return;
  Base::SetUp(up);
  Change(ChangeFlags::Up);
}

void PipePoint::SetDeltaDist(float distance) {
  if (distance == DeltaDist()) return;
  Base::SetDeltaDist(distance);
  Change(ChangeFlags::Distances);
}

void PipePoint::SetTotalDist(float distance) {
  if (distance == TotalDist()) return;
  Base::SetTotalDist(distance);
  Change(ChangeFlags::Distances);
}

void PipePoint::SetPos(vec3 pos) {
  if (pos == Pos()) return;
  BeginChanges();
  Base::SetPos(pos);
  Change(ChangeFlags::Pos);
  RefreshLinked();
  EndChanges();
}

void PipePoint::SetPrev(PipePoint* point) {
  if (point == Prev()) return;
  BeginChanges();
  Base::SetPrev(point);
  Change(ChangeFlags::Prev);
  RefreshLinked();
  EndChanges();
}

void PipePoint::SetNext(PipePoint* point) {
  if (point == Next()) return;
  BeginChanges();
  Base::SetNext(point);
  Change(ChangeFlags::Next);
  RefreshLinked();
  EndChanges();
}

// ---- what follows from the neighbours

void PipePoint::RecalculateDists() {
  SetDeltaDist(Prev() ? glm::distance(Pos(), Prev()->Pos()) : 0);
  SetTotalDist(Prev() ? Prev()->TotalDist() + DeltaDist() : 0);
}

void PipePoint::RecalculateDirs() {
  const vec3 toNext = Next() ? engine::Normalized(Next()->Pos() - Pos()) : vec3(0);
  const vec3 fromPrev = Prev() ? engine::Normalized(Pos() - Prev()->Pos()) : vec3(0);
  SetDir(Next() && Prev()   ? (toNext + fromPrev) / 2.0f
         : Next() || Prev() ? toNext + fromPrev
                            : engine::kForward);
  SetUp(glm::quat(engine::kForward, Dir()) * engine::kUp);
}

void PipePoint::ManualRecalculateAll() {
  RecalculateDists();
  RecalculateDirs();
}

/// Goes on along the pipe for as long as something changes.
void PipePoint::RefreshLinked() {
  using enum ChangeFlags;
  for (PipePoint* point = this; point && !point->IsMassModifying(); point = point->Next()) {
    point->BeginChanges();
    const ChangeFlags before = point->flagChanges_.Combined();
    if (point != this || ContainsAny(before, Pos, Distances, Prev, Next)) point->ManualRecalculateAll();
    if (point->Prev() && ContainsAny(before, Pos, Prev)) point->Prev()->RecalculateDirs();
    const bool goesOn = ContainsAny(point->flagChanges_.Combined(), Pos, Distances, Next);
    point->EndChanges();
    if (!goesOn) return;
  }
}

}  // namespace ElbrinExtra::PipeMesh
