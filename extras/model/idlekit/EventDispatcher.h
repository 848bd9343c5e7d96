#pragma once
#include <string>
#include <unordered_map>
#include <vector>

#include "engine/object/Event.h"
#include "engine/object/Static.h"
#include "engine/reflect/Value.h"

namespace ElbrinExtra {

/// A bus for the events of the idle kit, by name. The game's own events go over the global ::EventDispatcher.
/// `EventDispatcher::Instance().AddListener("Idle.CashChanged",
/// EventDispatcher::Action::To<&Purse::Show>(this))`
class EventDispatcher {
 public:
  using Action = engine::Handler<std::string, engine::Value>;  // the name and its data

  static EventDispatcher& Instance() { return engine::Static<EventDispatcher>(); }

  /// Whoever is added twice is called twice.
  void AddListener(const std::string& name, const Action& listener);
  void RemoveListener(const std::string& name, const Action& listener);
  /// All that belong to the caller; without a name, of all events.
  void RemoveAllListeners(const engine::Object& caller, const std::string& name = {});
  void Dispatch(const std::string& name, const engine::Value& data);

 private:
  std::unordered_map<std::string, std::vector<Action>> dict_;
};

}  // namespace ElbrinExtra
