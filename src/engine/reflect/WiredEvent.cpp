#include "engine/reflect/WiredEvent.h"

#include "engine/reflect/Type.h"

namespace engine {

void WiredCalls::Run(std::span<const Value> arguments) const {
  const auto now = calls;  // a call may end the event
  for (const WiredCall& call : now) {
    const Value target(call.target);
    if (target.IsNothing()) continue;
    void* owner = call.member.Owner(target.See());
    const auto given = call.constant ? std::span(&*call.constant, 1) : arguments;
    if (call.member->kind != Member::Method) {
      call.member->Write(owner, given.empty() ? Value() : given.front());
    } else {
      call.member->Call(owner, given.first(std::min(given.size(), call.member->parameters.size())));
    }
  }
}

}  // namespace engine
