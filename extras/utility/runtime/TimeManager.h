#pragma once
#include <functional>
#include <memory>
#include <vector>

#include "engine/reflect/Value.h"

/// Who wants the game to run slower or faster, and what speed that makes of it.
namespace ElbrinExtra::TimeManager {

struct TimeEntry {
  engine::Value identifier;  // a text, an object or anything else by which several are found
  float multiplier = 1;
  float duration = -1;        // in seconds, until it removes itself; -1: never
  bool realtime = false;      // the duration does not follow the scale
  bool overrideMult = false;  // it alone decides the scale
  std::function<void()> onRemove;

  /// Sets what runs when it is removed, or adds to that.
  TimeEntry& OnRemove(std::function<void()> action, bool append = false);
};
using Entry = std::shared_ptr<TimeEntry>;

Entry Change(float mult, float duration = -1, bool realtime = false, bool overrideMult = false,
             const engine::Value& identifier = {});
void RemoveTimeEntry(const std::vector<Entry>& entries);
/// None without an identifier.
std::vector<Entry> FindTimeEntries(const engine::Value& identifier);
void RemoveTimeEntries(const engine::Value& identifier);

/// The last entry that overrides, else the product of all.
float TimeScale();
void UpdateTimeScale();

}  // namespace ElbrinExtra::TimeManager
