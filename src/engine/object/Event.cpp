#include "engine/object/Event.h"

#include <algorithm>
#include <new>

namespace engine::detail {

EventBase::~EventBase() { Clear(); }

void EventBase::Clear() {
  if (block_) Release(std::exchange(block_, nullptr));
}

bool EventBase::HasListeners() const {
  if (!block_) return false;
  const Entry* entries = block_->Entries();
  return std::any_of(entries, entries + block_->count, [](const Entry& e) { return e.life.IsAlive(); });
}

void EventBase::Release(EntryBlock* block) {
  if (block->pins) {
    block->orphan = true;
  } else {
    std::free(block);
  }
}

/// The block, not being walked, with room for more entries.
EntryBlock* EventBase::Writable(std::uint32_t room) {
  EntryBlock* old = block_;
  if (old && !old->pins) {
    if (old->count + room > old->capacity) {
      Entry* end = std::remove_if(old->Entries(), old->Entries() + old->count,
                                  [](const Entry& e) { return !e.life.IsAlive(); });
      old->count = static_cast<std::uint32_t>(end - old->Entries());
    }
    if (old->count + room <= old->capacity) return old;
  }
  const std::uint32_t count = old ? old->count : 0;
  std::uint32_t capacity = 2;
  while (capacity < count + room) capacity *= 2;
  auto* block = static_cast<EntryBlock*>(std::malloc(sizeof(EntryBlock) + capacity * sizeof(Entry)));
  if (!block) throw std::bad_alloc();
  *block = {0, 0, capacity, false, false};
  if (old) {
    Entry* end = std::copy_if(old->Entries(), old->Entries() + count, block->Entries(),
                              [](const Entry& e) { return e.life.IsAlive(); });
    block->count = static_cast<std::uint32_t>(end - block->Entries());
    Release(old);
  }
  return block_ = block;
}

void EventBase::DropDead() {
  if (block_->pins) return;  // a raise inside a raise: the outermost one will find it stale again
  Entry* end = std::remove_if(block_->Entries(), block_->Entries() + block_->count,
                              [](const Entry& e) { return !e.life.IsAlive(); });
  block_->count = static_cast<std::uint32_t>(end - block_->Entries());
  block_->stale = false;
  if (!block_->count) Clear();
}

void EventBase::AddEntry(const Entry& entry) {
  EntryBlock* block = Writable(1);
  block->Entries()[block->count++] = entry;
}

bool EventBase::Has(const Entry& entry) const {
  return block_ && std::find(block_->Entries(), block_->Entries() + block_->count, entry) !=
                       block_->Entries() + block_->count;
}

bool EventBase::RemoveEntry(const Entry& entry) {
  if (!Has(entry)) return false;
  EntryBlock* block = Writable(0);
  Entry* end = block->Entries() + block->count;
  for (Entry* at = end; at-- > block->Entries();) {
    if (*at == entry) {
      std::move(at + 1, end, at);
      --block->count;
      break;
    }
  }
  if (!block->count) Clear();
  return true;
}

void EventBase::RemoveAllEntries(const Entry& entry) {
  if (!Has(entry)) return;
  EntryBlock* block = Writable(0);
  Entry* end = std::remove(block->Entries(), block->Entries() + block->count, entry);
  block->count = static_cast<std::uint32_t>(end - block->Entries());
  if (!block->count) Clear();
}

}  // namespace engine::detail
