/*
 * Builds one map from ids to entries and loads groups by tag. The first call of Instance that
 * finds a manager initializes it: the groups wake, their entries fill the map, and variant ids are
 * laid over the same map, so that Find needs one lookup for both kinds. A load goes from the tag
 * to its LoadGroup and on to each AssetGroup, whose completions count a shared request down until
 * it is answered.
 */
#include "app/assets/AssetManager.h"

#include <algorithm>
#include <set>

#include "app/assets/AssetGroup.h"
#include "app/assets/AssetVariants.h"
#include "engine/content/Content.h"
#include "engine/content/Nearest.h"
#include "engine/object/Static.h"
#include "engine/reflect/Describe.h"
#include "engine/render/Sprite.h"
#include "utility/runtime/Logger.h"

namespace Zumo::AssetManager {

DESCRIBE(AssetManager) {
  type.Field<&AssetManager::funnyFace>("funnyFace");
  type.Field<&AssetManager::sadFace>("sadFace");
  type.Field<&AssetManager::variants>("variants");
  type.Field<&AssetManager::groups>("groups");
  type.Field<&AssetManager::loadGroups>("loadGroups");
}
DESCRIBE(AssetManager::LoadGroup) {
  type.Field<&LoadGroup::tag>("tag");
  type.Field<&LoadGroup::groups>("groups");
}

namespace {
struct Managers {
  engine::Ref<AssetManager> current, offered;
};
}  // namespace

void AssetManager::Offer(engine::Ref<AssetManager> manager) { engine::Static<Managers>().offered = manager; }

AssetManager& AssetManager::Instance() {
  auto& [current, offered] = engine::Static<Managers>();
  if (!current) {
    // An offer counts only while there is no current manager. `current` is set before Initialize
    // runs, so a call of Instance from inside it gets this manager and does not start over.
    current = offered;
    if (!current) current = engine::Content::Current().Get<AssetManager>("AssetManager");
    // This empty manager is not kept in `current`, so the next call tries the offer and the
    // content again.
    if (!current) return engine::Static<AssetManager>();
    current->Initialize();
  }
  return *current;
}

void AssetManager::Initialize() {
  Logger::Detail<AssetManager>("Initialize AssetManager");
  for (const auto& group : groups) {
    group->Wakeup();
    for (const auto& entry : group->entries) entriesMap_[entry->address.id] = entry;
  }
  // Variants come last because they look for their targets in the map that the loop has just
  // filled.
  ApplyVariants(0);
}

engine::Texture* AssetManager::FunnyTexture() const { return funnyFace ? funnyFace->GetTexture() : nullptr; }

AssetEntry* AssetManager::Find(std::string_view id) const {
  const auto found = entriesMap_.find(std::string(id));
  return found == entriesMap_.end() ? nullptr : found->second.Get();
}

AssetManager::LoadGroup* AssetManager::FindTag(std::string_view tag) {
  const auto found = std::find_if(loadGroups.begin(), loadGroups.end(),
                                  [tag](const LoadGroup& group) { return group.tag == tag; });
  return found == loadGroups.end() ? nullptr : &*found;
}

void AssetManager::Load(std::string_view tag, std::function<void()> onComplete) {
  if (LoadGroup* group = FindTag(tag)) group->Load(std::move(onComplete));
}

void AssetManager::Release(std::string_view tag) {
  if (LoadGroup* group = FindTag(tag)) group->Release();
}

bool AssetManager::LoadGroup::Loaded() const {
  return std::all_of(groups.begin(), groups.end(), [](const auto& group) { return group->Loaded(); });
}

void AssetManager::LoadGroup::Load(std::function<void()> onComplete) {
  const auto request = std::make_shared<Request>(std::move(onComplete), groups.size());
  // The request is queued before the loop because a group that is already loaded answers from
  // inside its Load when there is no executor. Each group counts `missing` down once, from
  // groups.size() to 0.
  waiting_.push_back(request);
  for (const auto& group : groups) {
    // The callback keeps `this`, a place inside the loadGroups vector, so that vector must not
    // change while requests are open.
    group->Load([this, request](AssetGroup*) {
      --request->missing;
      AnswerRequests();
    });
  }
}

/// All of them when everything is there. When somebody has released a part again, those for which all has
/// come.
void AssetManager::LoadGroup::AnswerRequests() {
  // Those that still wait move to the front in their old order, the others to the back. With
  // requests that miss 0 and 2 groups, the first is answered and the second stays; if everything
  // is loaded, both are answered. The late callbacks of the second then still count down, on a
  // request that they keep alive themselves.
  const auto rest = std::stable_partition(
      waiting_.begin(), waiting_.end(),
      [isLoaded = Loaded()](const auto& request) { return !isLoaded && request->missing > 0; });
  // Copied out and erased before any call, since a completion may load the same tag again and so
  // change waiting_.
  const std::vector answered(rest, waiting_.end());
  waiting_.erase(rest, waiting_.end());
  for (const auto& request : answered) {
    if (request->onComplete) request->onComplete();
  }
}

void AssetManager::LoadGroup::Release() {
  for (const auto& group : groups) group->Release();
}

void AssetManager::ApplyVariants(std::int32_t variantIndex) {
  if (variants) {
    for (const AssetVariant& variant : variants->variants) {
      // If "bg" has the variants "bg_a" and "bg_b", index 1 makes Find("bg") return the entry of
      // "bg_b", and index 5 that of "bg_a". When the target is unknown, "bg" keeps leading where
      // it led before.
      const std::string& id = variant.Get(variantIndex);
      if (AssetEntry* entry = Find(id)) {
        entriesMap_[variant.address.id] = entry;
      } else {
        Logger::Error<AssetManager>("Entry id {0} not found", id);
      }
    }
  }
  // Set before the event, so that listeners who ask VariantIndex see the new one.
  variantIndex_ = variantIndex;
  OnVariantChanged(this, variantIndex);
}

std::vector<AssetAddress> AssetManager::InvariantAddresses() const {
  std::vector<AssetAddress> addresses;
  for (const auto& group : groups) {
    for (const auto& entry : group->entries) addresses.push_back(entry->address);
  }
  return addresses;
}

std::vector<AssetAddress> AssetManager::Addresses() const {
  std::vector<AssetAddress> addresses = InvariantAddresses();
  if (variants) {
    for (const AssetVariant& variant : variants->variants) addresses.push_back(variant.address);
  }
  return addresses;
}

void AssetManager::CheckTags(const std::vector<std::string>& tags, const engine::ContentCheck& check) {
  if (tags.empty()) check.report("there is no tag: it would load for ever");
  std::vector<std::string_view> known;
  for (const engine::Asset* asset : check.assets) {
    // Tags of all managers among the assets count, not just those of the current instance.
    if (auto* manager = dynamic_cast<const AssetManager*>(asset)) {
      for (const LoadGroup& group : manager->loadGroups) known.push_back(group.tag);
    }
  }
  for (const std::string& tag : tags) {
    if (std::find(known.begin(), known.end(), tag) == known.end()) {
      check.report("no groups have the tag " + tag + engine::DidYouMean(tag, known));
    }
  }
}

void AssetManager::Check(const engine::ContentCheck& check) const {
  std::set<std::string_view> ids;
  for (const auto& group : groups) {
    if (!group) check.report("one of the groups is empty");
    // The vector is a copy, but the views in `ids` point into the entries themselves, which their
    // groups keep alive.
    for (const auto& entry : group ? group->entries : std::vector<std::shared_ptr<AssetEntry>>()) {
      if (entry && !ids.insert(entry->address.id).second) {
        check.report("two entries have the address " + entry->address.id);
      }
    }
  }
  for (const LoadGroup& tagged : loadGroups) {
    if (tagged.groups.empty())
      check.report("the tag " + tagged.tag + " has no groups: it would never be loaded");
    for (const auto& group : tagged.groups) {
      // A null could match a null in `groups`, so it is tested on its own.
      if (std::find(groups.begin(), groups.end(), group) == groups.end() || !group) {
        check.report("the tag " + tagged.tag + " names a group that is not in the list of groups");
      }
    }
  }
  if (!variants) return;
  for (const AssetVariant& variant : variants->variants) {
    const std::string& id = variant.address.id;
    if (ids.contains(id)) check.report("the variant " + id + " has the address of an entry");
    if (variant.variants.empty()) check.report("the variant " + id + " leads to nothing");
    for (const std::string& target : variant.variants) {
      // `ids` holds only ids of entries, so a variant that leads to another variant is reported
      // too.
      if (!ids.contains(target))
        check.report("the variant " + id + " leads to " + target + ", which is no entry");
    }
  }
}

}  // namespace Zumo::AssetManager
