#include "model/idlekit/EventDispatcher.h"

#include <algorithm>

namespace ElbrinExtra {

void EventDispatcher::AddListener(const std::string& name, const Action& listener) {
  auto& listeners = dict_[name];
  std::erase_if(listeners, [](const Action& one) { return !one; });  // those that have died
  listeners.push_back(listener);
}

void EventDispatcher::RemoveListener(const std::string& name, const Action& listener) {
  const auto entry = dict_.find(name);
  if (entry == dict_.end()) return;
  auto& listeners = entry->second;
  const auto last = std::find(listeners.rbegin(), listeners.rend(), listener);
  if (last != listeners.rend()) listeners.erase(std::next(last).base());
  if (listeners.empty()) dict_.erase(entry);
}

void EventDispatcher::RemoveAllListeners(const engine::Object& caller, const std::string& name) {
  for (auto& [event, listeners] : dict_) {
    if (!name.empty() && event != name) continue;
    std::erase_if(listeners, [&](const Action& one) { return one.GetEntry().life == caller.GetLife(); });
  }
  std::erase_if(dict_, [](const auto& entry) { return entry.second.empty(); });
}

void EventDispatcher::Dispatch(const std::string& name, const engine::Value& data) {
  const auto entry = dict_.find(name);
  if (entry == dict_.end()) return;
  const std::vector<Action> listeners = entry->second;  // they may add and remove others
  for (const Action& listener : listeners) listener(name, data);
}

}  // namespace ElbrinExtra
