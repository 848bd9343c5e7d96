#pragma once
#include "engine/object/Object.h"

namespace engine {

namespace detail {
void KeepStatic(Object* holder);
}

/// The one T of this run of the game: made when it is first asked for, ended with the run, the last one
/// first. The next run, or test, gets its own.
template <class T> T& Static() {
  struct Holder : Object {
    T value;
  };
  static Ref<Holder> holder;
  if (!holder) [[unlikely]] {
    auto* made = new Holder;
    holder = made;
    detail::KeepStatic(made);
  }
  return holder.Get()->value;
}

/// Ends the statics of this run, the last one first. `between` runs after each of them.
void EndStatics(void (*between)());

}  // namespace engine
