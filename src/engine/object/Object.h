#pragma once
#include <cstddef>
#include <cstdint>
#include <memory>
#include <string>
#include <type_traits>
#include <typeinfo>
#include <utility>

namespace engine {

class Object;
class Type;

/// Who is alive: a slot, and the generation that the slot had when its object was made.
struct Life {
  std::uint32_t slot = 0, generation = 0;
  bool IsAlive() const noexcept;
  bool operator==(const Life&) const = default;
};

namespace detail {
extern constinit std::uint32_t* generations;  // never freed: statics may outlive everything else
Life Birth();
void Death(Life life);             // from now on every copy of `life` reads as dead
void Release(std::uint32_t slot);  // the slot may serve another object
[[noreturn]] void ThrowNull(const std::type_info& type);
}  // namespace detail

inline bool Life::IsAlive() const noexcept { return detail::generations[slot] == generation; }

/// An object together with the type that describes it best.
struct Seen {
  const void* object;
  const Type* type;  // null when neither its class nor a base of it is described
};

/// Whatever others refer to while it may end: scene objects, components, assets, model objects.
/// Nothing that derives from it is freed while a frame runs. It is made and dropped on the main thread.
class Object {
 public:
  Object() : life_(detail::Birth()) {}
  Object(const Object&) = delete;
  Object& operator=(const Object&) = delete;
  virtual ~Object();

  bool IsAlive() const noexcept { return life_.IsAlive(); }
  Life GetLife() const noexcept { return life_; }
  virtual Seen SeenAs() const { return {this, nullptr}; }
  /// For log lines: its name, if it has one, and its class in brackets.
  virtual std::string ToString() const;

 protected:
  /// The last moment at which it reads as alive.
  virtual void OnEnd() {}

 private:
  friend void Bury(Object* object);
  Life life_;
};

/// The name of a class as log lines write it: namespaces and nested classes with a dot between.
std::string TypeName(const std::type_info& type);

/// Ends an object that nobody else owns: it reads as dead at once, and is freed at the end of the frame.
void Bury(Object* object);
/// Frees what was buried, and what was buried by that.
void FreeTheDead();

template <class T> Life LifeOf(T* object) {
  if (!object) return {};
  if constexpr (std::is_base_of_v<Object, T>) {
    return static_cast<const Object*>(object)->GetLife();
  } else {
    const auto* whole = dynamic_cast<const Object*>(object);  // an interface
    if (!whole) detail::ThrowNull(typeid(T));
    return whole->GetLife();
  }
}

/// Refers to an object that somebody else owns. It reads as null from the moment that object ends.
template <class T> class Ref {
 public:
  Ref() = default;
  Ref(std::nullptr_t) {}  // NOLINT
  template <class U>
  requires std::is_convertible_v<U*, T*> Ref(U* object) : object_(object), life_(LifeOf(object)) {}  // NOLINT
  template <class U>
  requires std::is_convertible_v<U*, T*> Ref(const std::shared_ptr<U>& object)
      : Ref(object.get()) {}  // NOLINT
  // Only a live target may be converted: finding a virtual base reads the object.
  template <class U>
  requires(std::is_convertible_v<U*, T*> && !std::is_same_v<U, T>) Ref(const Ref<U>& other) {  // NOLINT
    if (U* object = other.Get()) {
      object_ = object;
      life_ = other.GetLife();
    }
  }

  T* Get() const noexcept { return detail::generations[life_.slot] == life_.generation ? object_ : nullptr; }
  /// Throws when the target is gone.
  T* operator->() const {
    T* object = Get();
    if (!object) [[unlikely]]
      detail::ThrowNull(typeid(T));
    return object;
  }
  T& operator*() const { return *operator->(); }
  explicit operator bool() const noexcept { return Get() != nullptr; }
  Life GetLife() const noexcept { return life_; }
  /// Leads to the same part of another object of the same class, which lies `distance` bytes further.
  void Shift(std::ptrdiff_t distance, Life life) {
    object_ = reinterpret_cast<T*>(reinterpret_cast<std::uintptr_t>(object_) + distance);
    life_ = life;
  }

  friend bool operator==(const Ref& a, const Ref& b) noexcept { return a.Get() == b.Get(); }
  friend bool operator==(const Ref& a, std::nullptr_t) noexcept { return !a.Get(); }

 private:
  T* object_ = nullptr;
  Life life_;
};

template <class T> Ref(T*) -> Ref<T>;

/// A model object with shared owners. When the last one lets go it ends at once, and is freed at the end of
/// the frame.
template <class T, class... A> std::shared_ptr<T> Make(A&&... arguments) {
  static_assert(std::is_base_of_v<Object, T>);
  return std::shared_ptr<T>(new T(std::forward<A>(arguments)...), [](T* object) { Bury(object); });
}

}  // namespace engine

template <class T> struct std::hash<engine::Ref<T>> {
  std::size_t operator()(const engine::Ref<T>& ref) const noexcept {
    return std::hash<std::uint64_t>()(std::uint64_t{ref.GetLife().slot} << 32 | ref.GetLife().generation);
  }
};
