#pragma once
#include <unordered_map>
#include <vector>

#include "engine/object/Object.h"
#include "utility/runtime/IUpdatee.h"

namespace ElbrinExtra {

/// The objects that one pass calls. Whatever joins during a pass is first called in the next one; whatever
/// leaves is not called any more. Those that have died leave by themselves.
class UpdateSet {
 public:
  UpdateSet(UpdateType updateType, bool realtime) : updateType(updateType), realtime(realtime) {}

  const UpdateType updateType;
  const bool realtime;

  void Add(const engine::Ref<IUpdatee>& u);
  void Remove(const engine::Ref<IUpdatee>& u);
  bool Contains(const engine::Ref<IUpdatee>& u) const;
  void Clear();
  /// What one of them throws ends the pass and reaches the caller; the set counts as updating until a later
  /// pass is complete.
  void Update(float dt);
  bool IsUpdating() const { return isUpdating_; }
  /// Lets in those that joined, and forgets those that left; not while the others have their turn.
  void UpdateQueued();

 private:
  std::vector<engine::Ref<IUpdatee>> updatees_;            // null where one has left
  std::unordered_map<std::uint32_t, std::size_t> places_;  // by the slot of its life
  std::size_t ready_ = 0;                                  // those behind joined during the pass
  bool isUpdating_ = false, holes_ = false;
};

}  // namespace ElbrinExtra
