#pragma once
#include <optional>
#include <span>
#include <vector>

#include "engine/object/Event.h"
#include "engine/reflect/Member.h"

namespace engine {

/// One call that a file wires to an event: a member of some object, and what it is given.
struct WiredCall {
  Ref<Object> target;
  Accessor member;
  std::optional<Value> constant;  // without one, the member gets the event's own arguments
};

/// The calls that files wire to an event, in order. Those whose target is gone are skipped.
class WiredCalls {
 public:
  std::vector<WiredCall> calls;

 protected:
  void Run(std::span<const Value> arguments) const;
};

/// An event to which files can wire calls. These come first, then what code has added. What a call throws
/// reaches the raiser.
template <class... A> class WiredEvent : public WiredCalls, public Event<A...> {
  DESCRIBED_TEMPLATE(WiredEvent) { type.template Method<&WiredEvent::operator()>("Invoke"); }

 public:
  void operator()(detail::Pass<A>... arguments) {
    if (!calls.empty()) Run(std::initializer_list<Value>{Value(arguments)...});
    Event<A...>::operator()(arguments...);
  }
};

}  // namespace engine
