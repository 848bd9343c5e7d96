#pragma once
#include <string>
#include <string_view>
#include <unordered_map>

#include "engine/base/Random.h"
#include "engine/object/Event.h"
#include "engine/object/Log.h"
#include "engine/object/Static.h"
#include "engine/text/Format.h"
#include "utility/core/Keys.h"
#include "utility/runtime/PriorityList.h"

/// Announces events of type K with data of type T to whoever listens, by ascending priority. C compares keys.
/// All dispatchers of one kind share their listeners; a new one begins without any.
template <class K, class T, class C> class PriorityEventDispatcher {
 public:
  using Handler = engine::Handler<K, T>;

  /// Two of the same handler are equal; the priority alone decides the order.
  struct Listener {
    Handler handler;
    int priority = 0;
    bool operator==(const Listener& other) const { return handler == other.handler; }
    bool operator<(const Listener& other) const { return priority < other.priority; }
    std::string ToString(std::string_view = {}) const {
      return engine::Format("[Listener: Priority={0}]", priority);
    }
  };

  PriorityEventDispatcher() { NameToEvent().clear(); }

  /// `bus.AddListener<&Hud::OnGold>(EventType::GoldChanged, this)`, where OnGold takes the key and the data.
  /// A function that listens already stays where it is.
  template <auto Method, class R> void AddListener(const K& key, R* receiver, int priority = 0) {
    AddListener(key, Handler::template To<Method>(receiver), priority, *receiver);
  }
  template <auto Method, class R> void RemoveListener(const K& key, R* receiver) {
    const auto found = NameToEvent().find(key);
    if (found == NameToEvent().end()) return;
    found->second.RemoveAll([handler = Handler::template To<Method>(receiver)](const Listener& listener) {
      return listener.handler == handler;
    });
  }
  void RemoveAllListeners() { NameToEvent().clear(); }

  /// Calls those that listen now: one that is removed meanwhile is still called, unless it has died. What a
  /// listener throws ends the dispatch and reaches the caller.
  void Dispatch(const K& key, const T& data = T()) {
    if (paused_) return;
    const auto found = NameToEvent().find(key);
    if (found == NameToEvent().end()) return;
    const PriorityList<Listener> listeners = found->second.Copy();
    for (const Listener& listener : listeners) listener.handler(key, data);
  }

  /// While it is paused, events are lost.
  bool Paused() const { return paused_; }
  void SetPaused(bool paused) { paused_ = paused; }

  /// Writes to the log whether the listeners of random priorities stay in order.
  static void Test() {
    PriorityList<Listener> list;
    bool consistent = true;
    for (int i = 0; i < 100; ++i) {
      list.Add({Handler(), engine::Random::Shared().Range(0, 200)});
      consistent &= list.CheckConsistent();
      engine::LogInfo(engine::Format("Consistent ? {0}", list.CheckConsistent()));
    }
    engine::LogInfo(engine::Format("{0} - {1}", consistent, list.ToString()));
  }

 private:
  struct Comparer {
    std::size_t operator()(const K& key) const { return C().GetHashCode(key); }
    bool operator()(const K& a, const K& b) const { return C().Equals(a, b); }
  };
  using Lists = std::unordered_map<K, PriorityList<Listener>, Comparer, Comparer>;
  static Lists& NameToEvent() { return engine::Static<Lists>(); }

  void AddListener(const K& key, const Handler& handler, int priority, const engine::Object& receiver) {
    PriorityList<Listener>& listeners = NameToEvent()[key];
    listeners.RemoveAll([](const Listener& listener) { return !listener.handler; });  // the dead
    if (listeners.Contains({handler, priority})) {
      engine::LogWarning(engine::Format("PriorityEventDispatcher::AddListener : ({0}, {1}) already added",
                                        ElbrinExtra::KeyText(key), receiver.ToString()));
    } else {
      listeners.Add({handler, priority});
    }
  }

  bool paused_ = false;
};
