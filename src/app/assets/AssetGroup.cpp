/*
 * Brings a set of shared entries in and out as one and tells callers when they have come. Wakeup
 * has to run first, since it ties each entry's OnLoaded to the group; Load then queues the
 * completion and starts what is missing. Each event ends in OnEntryLoaded, which works out the
 * state anew from the entries and answers the queue.
 */
#include "app/assets/AssetGroup.h"

#include <algorithm>

#include "engine/reflect/Describe.h"
#include "utility/runtime/Executor.h"

namespace Zumo::AssetManager {

DESCRIBE(AssetGroup) {
  type.Field<&AssetGroup::entries>("entries");
  type.Property<&AssetGroup::Loaded>("Loaded");
}

std::vector<AssetAddress> AssetGroup::Addresses() const {
  std::vector<AssetAddress> addresses;
  for (const auto& entry : entries) addresses.push_back(entry->address);
  return addresses;
}

AssetEntry* AssetGroup::Find(std::string_view id) const {
  const auto found = std::find_if(entries.begin(), entries.end(),
                                  [id](const auto& entry) { return entry->address.id == id; });
  return found == entries.end() ? nullptr : found->get();
}

bool AssetGroup::HasAll() const {
  return std::all_of(entries.begin(), entries.end(), [](const auto& entry) { return entry->Loaded(); });
}

void AssetGroup::Wakeup() {
  for (const auto& entry : entries) {
    entry->Wakeup();
    entry->OnLoaded.Set<&AssetGroup::OnEntryLoaded>(this);
  }
  // An entry may be there before the group wakes, so the flag is computed. A group without entries
  // counts as loaded.
  isLoaded_ = HasAll();
  isLoading_ = false;
}

void AssetGroup::Load(Completion onComplete) {
  if (isLoaded_) {
    if (!onComplete) return;
    Executor* executor = Executor::Instance();
    if (!executor) return onComplete(this);  // nobody could tell it later
    executor->Delay(1, [onComplete, group = engine::Ref(this)] { onComplete(group.Get()); });
    return;
  }
  if (onComplete) waiting_.push_back(std::move(onComplete));
  isLoading_ = true;
  // Also when others come already: some may have been released meanwhile.
  for (const auto& entry : entries) {
    if (entry->addressable && !entry->Loaded()) entry->Load();
  }
}

void AssetGroup::OnEntryLoaded(AssetEntry*, bool loaded) {
  isLoaded_ = HasAll();
  // With two entries still on their way, the first to come stops at the return below and the
  // second goes on. An event with `loaded` false only refreshes isLoaded_ and answers nobody.
  const bool isMoreToCome =
      std::any_of(entries.begin(), entries.end(), [](const auto& entry) { return entry->IsOnItsWay(); });
  if (!loaded || isMoreToCome) return;
  isLoading_ = false;
  if (isLoaded_) OnLoaded(this);
  // The queue is emptied before the calls, so a completion that calls Load again waits for the
  // next round and does not change the list being walked.
  for (const Completion& onComplete : std::exchange(waiting_, {})) onComplete(this);
}

void AssetGroup::Release() {
  for (const auto& entry : entries) {
    if (entry->addressable) entry->Release();
  }
}

void AssetGroup::Check(const engine::ContentCheck& check) const {
  for (const auto& entry : entries) {
    // The order matters: the later branches follow the pointer.
    if (!entry) {
      check.report("an entry of the group is empty");
    } else if (entry->address.id.empty()) {
      check.report("an entry of the group has no address");
    } else if (entry->addressable && entry->reference.key.empty()) {
      check.report(entry->address.id + " is addressable but has no reference: it would never be loaded");
    } else if (entry->addressable && !check.exists(entry->reference.key)) {
      check.report(entry->address.id + ": there is no file " + entry->reference.key);
    }
  }
}

}  // namespace Zumo::AssetManager
