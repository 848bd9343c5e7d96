/*
 * Writes the values of keys into members of target objects. Set walks the entries, and each asks
 * GetCurrentEntry, which tries the overriders above the setter and then the VariantManager. While
 * enabled, a setter listens to the manager's static event and so runs Set again after every
 * SetOverride. A shared stack of the setters at work tells the log who is speaking.
 */
#include "app/assets/VariantSetter.h"

#include <algorithm>

#include "app/assets/VariantManager.h"
#include "engine/object/Log.h"
#include "engine/object/Static.h"
#include "engine/reflect/Describe.h"
#include "engine/text/Format.h"

namespace Varnook::Variant {

DESCRIBE(VariantSetEntry) {
  type.Field<&VariantSetEntry::key>("key");
  type.Field<&VariantSetEntry::target>("target");
}
DESCRIBE(VariantSetter::SelfSettings) {
  type.Field<&SelfSettings::setOnEnable>("setOnEnable");
  type.Field<&SelfSettings::bypassOverriders>("bypassOverriders");
}
DESCRIBE(VariantSetter) {
  type.Field<&VariantSetter::settings>("settings");
  type.Field<&VariantSetter::entries>("entries");
  type.Method<&VariantSetter::Set>("Set");
}

void VariantSetEntry::Set(VariantSetter* setter) const {
  // Each failed test logs and ends only this entry, so the others of the setter are still applied.
  if (key.empty()) return VariantSetter::CurrentSetterLog("Empty key", true);
  const VariantManager* manager = VariantManager::Instance();
  // Without a setter there are no overriders to ask, so the manager answers directly.
  const VariantEntry* entry = setter    ? setter->GetCurrentEntry(key)
                              : manager ? manager->GetEntry(key)
                                        : nullptr;
  if (!entry) return VariantSetter::CurrentSetterLog(key + " entry null", true);
  if (!target.obj) return VariantSetter::CurrentSetterLog("No target object", true);
  if (!target.MemberInfo()) {
    return VariantSetter::CurrentSetterLog(engine::Format("No MemberInfo {0}.{1}", target.obj, target.path),
                                           true);
  }
  target.SetValue(entry->GetValue());
}

void VariantSetter::Set() {
  // The destructor takes the setter off the stack however the loop ends, and a Set that runs
  // inside another one gives the place back to the outer setter.
  struct AtWork {
    VariantSetter* setter;
    explicit AtWork(VariantSetter* setter) : setter(setter) { PushSetter(setter); }
    ~AtWork() { PopSetter(setter); }
  } atWork(this);
  for (const VariantSetEntry& entry : entries) entry.Set(this);
}

const std::vector<engine::Ref<VariantOverrider>>& VariantSetter::ParentOverriders() {
  return ElbrinExtra::ObjectExtensions::AutoGetParentAndCache(this, parentOverriders_, true);
}

const VariantEntry* VariantSetter::GetCurrentEntry(std::string_view key) {
  if (!settings.bypassOverriders) {
    if (const VariantEntry* entry = VariantOverrider::GetEntry(key, ParentOverriders())) return entry;
  }
  // Reached also when the overriders do not know the key, whatever their includeDefault and
  // includeCurrent say.
  const VariantManager* manager = VariantManager::Instance();
  return manager ? manager->GetEntry(key) : nullptr;
}

std::vector<engine::Ref<VariantSetter>>& VariantSetter::SettersStack() {
  return engine::Static<std::vector<engine::Ref<VariantSetter>>>();
}

void VariantSetter::PushSetter(VariantSetter* setter) { SettersStack().emplace_back(setter); }
void VariantSetter::PopSetter(VariantSetter* setter) {
  auto& stack = SettersStack();
  // Searches from the top, so a setter that is on the stack twice loses its latest place. The base
  // of a reverse iterator lies one past its element, hence std::next: in A, B, A it is the last A
  // that goes.
  const auto last = std::find(stack.rbegin(), stack.rend(), engine::Ref(setter));
  if (last != stack.rend()) stack.erase(std::next(last).base());
}
VariantSetter* VariantSetter::CurrentSetter() {
  return SettersStack().empty() ? nullptr : SettersStack().back().Get();
}

void VariantSetter::CurrentSetterLog(std::string_view content, bool error) {
  const VariantSetter* setter = CurrentSetter();
  engine::Log(error ? engine::LogLevel::Error : engine::LogLevel::Info,
              engine::Format("VariantSetter {0}: {1}", setter ? setter->Name() : "", content), setter);
}

void VariantSetter::OnEnable() {
  VariantManager::OnVariantChanged_Static().Set<&VariantSetter::Set>(this);
  // Comes before Set, which would otherwise use overriders found under an earlier parent.
  RefreshParentOverriders();
  if (settings.setOnEnable) Set();
}

void VariantSetter::OnDisable() {
  // Changes made while it is disabled pass it by; with setOnEnable it catches up at the next
  // OnEnable.
  VariantManager::OnVariantChanged_Static().Remove<&VariantSetter::Set>(this);
}

}  // namespace Varnook::Variant
