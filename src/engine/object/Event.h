#pragma once
#include <cstdlib>
#include <functional>

#include "engine/object/Object.h"

namespace engine {
namespace detail {

template <class M> struct MemberOf;
template <class C, class R, class... A> struct MemberOf<R (C::*)(A...)> { using Class = C; };
template <class C, class R, class... A> struct MemberOf<R (C::*)(A...) const> { using Class = const C; };

/// How an argument travels to each listener: small plain values as they are, the rest by reference.
template <class A> struct PassAs {
  using Type = std::conditional_t<std::is_trivially_copyable_v<A> && sizeof(A) <= 16, A, const A&>;
};
template <class A> struct PassAs<A&> { using Type = A&; };
template <class A> using Pass = typename PassAs<A>::Type;

/// One subscription: a member function of one receiver, its type forgotten.
struct Entry {
  void* receiver = nullptr;
  void (*call)() = nullptr;
  Life life;
  bool operator==(const Entry&) const = default;
};

/// The subscriptions stand behind this head in one piece of memory. While somebody walks them (`pins`), they
/// are not changed: a change makes a new block, and the last walker frees the old one.
struct EntryBlock {
  std::uint32_t pins, count, capacity;
  bool orphan, stale;
  Entry* Entries() { return reinterpret_cast<Entry*>(this + 1); }
};

/// What an event does without knowing its arguments.
class EventBase {
 public:
  EventBase() = default;
  EventBase(const EventBase&) = delete;
  EventBase& operator=(const EventBase&) = delete;
  ~EventBase();

  bool HasListeners() const;
  void Clear();

 protected:
  struct Pin {
    explicit Pin(EntryBlock* b) : block(b) { ++b->pins; }
    ~Pin() {
      if (--block->pins == 0 && block->orphan) std::free(block);
    }
    EntryBlock* block;
  };

  void AddEntry(const Entry& entry);
  bool RemoveEntry(const Entry& entry);  // the one added last; false when there is none
  void RemoveAllEntries(const Entry& entry);
  void DropDead();

  EntryBlock* block_ = nullptr;

 private:
  bool Has(const Entry& entry) const;
  EntryBlock* Writable(std::uint32_t room);
  static void Release(EntryBlock* block);
};

}  // namespace detail

/// One member function of one receiver: a value that can be compared, and is silent once the receiver is
/// dead.
template <class... A> class Handler {
 public:
  using Call = void (*)(void*, detail::Pass<A>...);

  Handler() = default;
  template <auto Method, class R> static Handler To(R* receiver) {
    typename detail::MemberOf<decltype(Method)>::Class* object = receiver;
    Handler handler;
    handler.entry_ = {const_cast<void*>(static_cast<const void*>(object)),
                      reinterpret_cast<void (*)()>(static_cast<Call>(&Invoke<Method>)), LifeOf(receiver)};
    return handler;
  }

  void operator()(detail::Pass<A>... arguments) const {
    if (entry_.life.IsAlive()) reinterpret_cast<Call>(entry_.call)(entry_.receiver, arguments...);
  }
  explicit operator bool() const { return entry_.life.IsAlive(); }
  bool operator==(const Handler&) const = default;
  const detail::Entry& GetEntry() const { return entry_; }

 private:
  template <auto Method> static void Invoke(void* receiver, detail::Pass<A>... arguments) {
    (static_cast<typename detail::MemberOf<decltype(Method)>::Class*>(receiver)->*Method)(arguments...);
  }

  detail::Entry entry_;
};

/// Something that others want to hear of. Raising it walks the listeners as they stand at that moment: those
/// added meanwhile wait for the next time, removed ones are still called, dead ones are skipped. What a
/// listener throws reaches the raiser.
template <class... A> class Event : public detail::EventBase {
 public:
  /// One more subscription, even of the same function.
  template <auto Method, class R> void Add(R* receiver) {
    AddEntry(Handler<A...>::template To<Method>(receiver).GetEntry());
  }
  /// One subscription, however often this is called; it moves to the end.
  template <auto Method, class R> void Set(R* receiver) {
    const auto entry = Handler<A...>::template To<Method>(receiver).GetEntry();
    RemoveAllEntries(entry);
    AddEntry(entry);
  }
  template <auto Method, class R> void Remove(R* receiver) {
    RemoveEntry(Handler<A...>::template To<Method>(receiver).GetEntry());
  }
  void Add(const Handler<A...>& handler) { AddEntry(handler.GetEntry()); }
  void Remove(const Handler<A...>& handler) { RemoveEntry(handler.GetEntry()); }

  void operator()(detail::Pass<A>... arguments) {
    if (!block_) return;
    if (block_->stale) [[unlikely]] {
      DropDead();
      if (!block_) return;
    }
    const Pin pin(block_);  // from here on the event itself may end
    const detail::Entry* entries = pin.block->Entries();
    for (std::uint32_t i = 0, count = pin.block->count; i < count; ++i) {
      const detail::Entry& entry = entries[i];
      if (entry.life.IsAlive()) [[likely]] {
        reinterpret_cast<typename Handler<A...>::Call>(entry.call)(entry.receiver, arguments...);
      } else {
        pin.block->stale = true;
      }
    }
  }
};

/// One replaceable function that goes silent with its owner.
template <class... A> class Callback {
 public:
  Callback() = default;
  template <class O, class F>
  Callback(O* owner, F function) : life_(LifeOf(owner)), function_(std::move(function)) {}

  explicit operator bool() const { return function_ && life_.IsAlive(); }
  /// Set, but its owner has died since.
  bool IsOrphan() const { return function_ && !life_.IsAlive(); }
  /// Says whether it ran.
  bool operator()(A... arguments) const {
    if (!*this) return false;
    const auto function = function_;  // it may be replaced while it runs
    function(std::forward<A>(arguments)...);
    return true;
  }

 private:
  Life life_;
  std::function<void(A...)> function_;
};

}  // namespace engine
