/*
 * Waits three seconds, then starts loading everything its fields name and logs the beginning and
 * end of each load. The routine Load doesn't wait for any of them: requests go out one after
 * another and their callbacks report in whatever order they finish. Labels and the group go
 * through the asset manager's own types, while single references pass to the second Load, which
 * wraps each in an entry whose event leads to OnLoaded.
 */
#include "app/assets/AssetLoadTest.h"

#include "app/assets/AssetManager.h"
#include "engine/object/Log.h"
#include "engine/reflect/Describe.h"
#include "engine/text/Format.h"
#include "engine/time/FrameTime.h"

namespace Zumo::AssetManager {

DESCRIBE(AssetLoadTest) {
  type.Field<&AssetLoadTest::group>("group");
  type.Field<&AssetLoadTest::references>("references");
  type.Field<&AssetLoadTest::referenceAtlased>("referenceAtlased");
  type.Field<&AssetLoadTest::loadGroups>("loadGroups");
}

namespace {
void Note(const std::string& what) { engine::LogInfo("TESTTTTT " + what); }
}  // namespace

engine::Routine AssetLoadTest::Load() {
  // Logs the time left on each frame. The last value is zero or less, as a frame seldom ends
  // exactly on three seconds.
  for (float left = 3; left > 0;) {
    co_await engine::NextFrame();
    left -= engine::Time().delta;
    Note(engine::ToText(left));
  }
  for (const std::string& tag : loadGroups) {
    Note("loading groups " + tag);
    // The callback has its own copy of the tag, for it may run after the loop has moved on.
    AssetManager::Instance().Load(tag, [tag] { Note("loading groups " + tag + " completed"); });
  }
  // The group is optional and is skipped when none is set.
  if (group) {
    Note("loading group " + group->ToString());
    group->Load([](AssetGroup* loaded) { Note("loading group " + loaded->ToString() + " completed"); });
  }
  for (const AssetReference& reference : references) Load(reference, "reference ");
  Load(referenceAtlased, "reference atlased ");
}

/// By an entry of its own: the catalogue knows nothing of it.
void AssetLoadTest::Load(const AssetReference& reference, const char* what) {
  const auto entry =
      engine::Make<AssetEntry>(AssetAddress(what + reference.key), nullptr, /*addressable=*/true);
  entry->reference = reference;
  // Added before Load is called, so that an entry which finishes at once is reported too.
  entry->OnLoaded.Add<&AssetLoadTest::OnLoaded>(this);
  // Keeps the entry alive after this method returns, while it may still be loading.
  entries_.push_back(entry);
  Note("loading " + entry->address.id);
  entry->Load();
}

void AssetLoadTest::OnLoaded(AssetEntry* entry, bool /*loaded*/) {
  Note("loading " + entry->address.id + " completed");
}

}  // namespace Zumo::AssetManager
