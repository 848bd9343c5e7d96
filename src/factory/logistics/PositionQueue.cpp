#include "factory/logistics/PositionQueue.h"

#include <algorithm>

#include "engine/reflect/Describe.h"
#include "factory/logistics/StackCalculator.h"

DESCRIBE(FixedTransporterQueue) { type.Field<&FixedTransporterQueue::spacing>("spacing"); }
DESCRIBE(SimpleTransporterQueue) {
  type.Field<&SimpleTransporterQueue::mode>("mode");
  type.Field<&SimpleTransporterQueue::lineSpacing>("lineSpacing");
  type.Field<&SimpleTransporterQueue::pyramidSpacing>("pyramidSpacing");
}

namespace {

template <class M> auto Find(std::vector<M>& members, const IPositionQueueable& one) {
  return std::find_if(members.begin(), members.end(),
                      [&one](const M& member) { return member.who.Get() == &one; });
}
template <class M> std::vector<IPositionQueueable*> Waiting(const std::vector<M>& members) {
  std::vector<IPositionQueueable*> waiting;
  for (const M& member : members) {
    if (member.who) waiting.push_back(member.who.Get());
  }
  return waiting;
}
LocationData PlaceAt(const engine::SceneObject& queue, glm::vec3 offset) {
  return {queue.ToWorld(offset), queue.Rotation()};
}
/// Whoever was destroyed or switched off waits no more.
bool IsGone(const engine::Ref<IPositionQueueable>& who) {
  if (!who) return true;
  const auto* component = dynamic_cast<const engine::Component*>(who.Get());
  return component && !component->IsActiveAndEnabled();
}

}  // namespace

// ---- fixed places, in turns to the right and to the left

std::vector<IPositionQueueable*> FixedTransporterQueue::Queueds() const { return Waiting(members_); }

void FixedTransporterQueue::Tell(std::size_t index) {
  const Member member = members_[index];
  const float side = member.place % 2 == 1 ? 1.0f : -1.0f;
  const auto distance = static_cast<float>((member.place + 1) / 2);
  const LocationData place = PlaceAt(Owner(), {side * distance * spacing, 0, 0});
  if (member.who)
    member.who->OnQueueIndex(*this, static_cast<std::int32_t>(index), place, member.extraData.Get());
}

void FixedTransporterQueue::Queue(IPositionQueueable& one, engine::Object* extraData) {
  if (Find(members_, one) != members_.end()) return;
  OnFrame();
  std::size_t place = 0;
  const auto isTaken = [&] {
    return std::any_of(members_.begin(), members_.end(), [&](const Member& m) { return m.place == place; });
  };
  while (isTaken()) ++place;
  members_.push_back({&one, extraData, place});
  Tell(members_.size() - 1);
}

/// Those behind them are nearer to the head now.
template <class F> void FixedTransporterQueue::RemoveIf(F leaves) {
  const auto found = std::find_if(members_.begin(), members_.end(), leaves);
  const auto first = static_cast<std::size_t>(found - members_.begin());
  members_.erase(std::remove_if(found, members_.end(), leaves), members_.end());
  for (std::size_t i = first; i < members_.size(); ++i) Tell(i);
}

void FixedTransporterQueue::Dequeue(IPositionQueueable& one) {
  RemoveIf([&one](const Member& member) { return member.who.Get() == &one; });
}

void FixedTransporterQueue::OnFrame() {
  RemoveIf([](const Member& member) { return IsGone(member.who); });
}

// ---- a line

std::vector<IPositionQueueable*> SimpleTransporterQueue::Queueds() const { return Waiting(members_); }

void SimpleTransporterQueue::Tell(std::size_t index) {
  const Member member = members_[index];
  glm::vec3 offset(0);
  if (mode == Mode::Line) {
    offset.z = -lineSpacing * static_cast<float>(index);
  } else if (mode == Mode::InvertPyramid) {
    const glm::vec2 cell = StackCalculator::PyramidPositionInverted(static_cast<int>(index), true);
    offset = {cell.x * pyramidSpacing.x, 0, -cell.y * pyramidSpacing.y};
  }
  if (!member.who) return;
  member.who->OnQueueIndex(*this, static_cast<std::int32_t>(index), PlaceAt(Owner(), offset),
                           member.extraData.Get());
}

void SimpleTransporterQueue::Queue(IPositionQueueable& one, engine::Object* extraData) {
  if (const auto found = Find(members_, one); found != members_.end()) {
    found->extraData = extraData;
    return;
  }
  members_.push_back({&one, extraData});
  Tell(members_.size() - 1);
}

void SimpleTransporterQueue::Dequeue(IPositionQueueable& one) {
  const auto found = Find(members_, one);
  if (found == members_.end() || (found != members_.begin() && !IsGone(found->who))) return;
  members_.erase(found);
  for (std::size_t i = 0; i < members_.size(); ++i) Tell(i);
}

void SimpleTransporterQueue::OnFrame() {
  if (std::erase_if(members_, [](const Member& member) { return IsGone(member.who); }) == 0) return;
  for (std::size_t i = 0; i < members_.size(); ++i) Tell(i);
}
