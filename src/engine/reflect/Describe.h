/*
 * Builds the run-time description of a C++ class from templates. DESCRIBE makes a Type at compile
 * time with TypeAccess::Make, which stores the address of Describe<T>. When that is run, it passes
 * template arguments, bases, equality and text to a MemberList, and a TypeBuilder then adds the
 * members named in the braces. Fields are kept as offsets, and methods as untyped function
 * pointers next to a CallBy that knows the types: it turns Values into arguments, and the result
 * into a Value.
 */
#pragma once
#include <tuple>
#include <utility>

#include "engine/reflect/Member.h"
#include "engine/reflect/ValueAccess.h"
#include "engine/reflect/WiredEvent.h"
#include "engine/scene/Component.h"

// For the .cpp files that describe their classes, and for headers of described class templates. Type.h shows
// how it is used.

namespace engine {

namespace detail {

/// How arguments and results are kept while they travel.
template <class T> struct StoredAs { using Type = std::remove_cvref_t<T>; };
// A view owns no text, so an argument made from a Value needs a std::string that lives until the
// call is over.
template <> struct StoredAs<std::string_view> { using Type = std::string; };
template <> struct StoredAs<const char*> { using Type = std::string; };
template <class T> using Stored = typename StoredAs<std::remove_cvref_t<T>>::Type;

// Each member adds one small function that knows it. What calls that function is shared by all members with
// the same types.
template <class R> void ReadResult(const std::remove_reference_t<R>& result, Value& to) {
  // What is kept in its own type is read in place, without a copy. A std::string_view first
  // becomes the std::string that its access expects.
  if constexpr (std::is_same_v<std::remove_cvref_t<R>, Stored<R>>) {
    kAccess<Stored<R>>.Read(&result, to);
  } else {
    const Stored<R> stored(result);
    kAccess<Stored<R>>.Read(&stored, to);
  }
}

// The arguments are not counted here: the caller must bring one for each parameter. `&&` fills
// them from left to right and stops at the first that does not fit. Then the function is not
// called, `result` stays as it was, and false comes back.
template <class R, class... A>
bool CallBy(Member::AnyFunction function, void* object, [[maybe_unused]] const Value* arguments,
            Value& result) {
  const auto call = [&](Stored<A>... stored) {
    if (!(kAccess<Stored<A>>.Write(&stored, *arguments++) && ...)) return false;
    // This must be the exact type that Invoke had before its address was cast; a call through
    // another one is undefined.
    const auto typed = reinterpret_cast<R (*)(void*, A...)>(function);
    if constexpr (std::is_void_v<R>) {
      typed(object, static_cast<A>(stored)...);
      result.Clear();
    } else {
      ReadResult<R>(typed(object, static_cast<A>(stored)...), result);
    }
    return true;
  };
  return call(Stored<A>()...);
}

/// What a function looks like, whether it belongs to an object or not.
template <class F> struct Signature;
template <class R, class... A> struct Signature<R (*)(A...)> {
  using Result = R;
  static constexpr bool kIsStatic = true;
  static constexpr auto kCall = &CallBy<R, A...>;
  static constexpr std::size_t kCount = sizeof...(A);
  // The null at the end is there for functions without parameters, as C++ allows no array without
  // elements. kCount leaves it out.
  static constexpr const ValueAccess* kParameters[] = {&kAccess<Stored<A>>..., nullptr};
  template <class T, auto function> static R Invoke(void*, A... a) { return function(std::forward<A>(a)...); }
};
template <class C, class R, class... A> struct Signature<R (C::*)(A...)> : Signature<R (*)(A...)> {
  static constexpr bool kIsStatic = false;
  // `object` must point to a T, the described class, and not to a base C that may have declared
  // the function: a cast from void* does not adjust the address.
  template <class T, auto function> static R Invoke(void* object, A... a) {
    return (static_cast<T*>(object)->*function)(std::forward<A>(a)...);
  }
};
template <class C, class R, class... A> struct Signature<R (C::*)(A...) const> : Signature<R (C::*)(A...)> {};
// noexcept is part of a function's type, so without this and the next one such methods would match
// nothing.
template <class C, class R, class... A>
struct Signature<R (C::*)(A...) noexcept> : Signature<R (C::*)(A...)> {};
template <class C, class R, class... A>
struct Signature<R (C::*)(A...) const noexcept> : Signature<R (C::*)(A...)> {};

template <class T, auto get> void ReadProperty(void* object, Value& to) {
  using S = Signature<decltype(get)>;
  ReadResult<typename S::Result>(S::template Invoke<T, get>(object), to);
}

template <class M> struct FieldType;
template <class C, class F> struct FieldType<F C::*> { using Type = F; };

/// Any address will do to find out where in an object something lies.
template <class T> T* SomeAddress() { return reinterpret_cast<T*>(std::uintptr_t{0x10000}); }
// The result is in bytes: a field at 0x10010 in an object at 0x10000 gives 16.
template <class To, class From> std::ptrdiff_t Distance(To* to, From* from) {
  return reinterpret_cast<char*>(to) - reinterpret_cast<char*>(from);
}

}  // namespace detail

/// The part of a description that does not depend on the class.
class MemberList {
 public:
  MemberList(const Type& type, TypeBody& body) : type_(type), body_(body) {}

  void AddArgument(const Type& type);
  void AddBase(const Type& type, const Upcast& way);
  void SetEqual(bool (*equal)(const void*, const void*));
  void SetText(std::string (*text)(const void*, std::string_view format));
  void SetPlain(const PlainForm& plain);
  Member& AddField(const char* name, const ValueAccess& access, std::ptrdiff_t offset);
  Member& AddStatic(const char* name, const ValueAccess& access, void* address);
  Member& AddProperty(const char* name, const ValueAccess& access, bool isStatic,
                      void (*readProperty)(void*, Value&));
  Member& AddMethod(const char* name, const ValueAccess* result, bool isStatic, Member::AnyFunction function,
                    bool (*callBy)(Member::AnyFunction, void*, const Value*, Value&),
                    const ValueAccess* const* parameters, std::size_t count);

 private:
  Member& Add(Member::Kind kind, const char* name, const ValueAccess* access, bool isStatic);

  const Type& type_;
  TypeBody& body_;
};

/// What DESCRIBE(Class) { ... } talks to, as `type`.
template <class T> class TypeBuilder {
 public:
  explicit TypeBuilder(MemberList& list) : list_(list) {}

  /// A data member. Files hold it and copies take it, unless it is `.Runtime()`.
  template <auto field> Member& Field(const char* name) {
    using F = typename detail::FieldType<decltype(field)>::Type;
    static_assert(!detail::kIsObjectPointer<F>, "what an object remembers of another one is a Ref");
    T* object = detail::SomeAddress<T>();
    return list_.AddField(name, detail::kAccess<std::remove_const_t<F>>,
                          detail::Distance(&(object->*field), object));
  }
  /// A static data member: `type.Static<&Forest::count>("count")`.
  template <auto variable> Member& Static(const char* name) {
    using F = std::remove_const_t<std::remove_pointer_t<decltype(variable)>>;
    return list_.AddStatic(name, detail::kAccess<F>, const_cast<F*>(variable));
  }
  /// What a function without parameters gives, and another one may set.
  template <auto get> Member& Property(const char* name) {
    using S = detail::Signature<decltype(get)>;
    return list_.AddProperty(name, detail::kAccess<detail::Stored<typename S::Result>>, S::kIsStatic,
                             &detail::ReadProperty<T, get>);
  }
  // The setter is called like a method with one argument. Whether the property is static comes
  // from the getter alone, so both must be of one kind.
  template <auto get, auto set> Member& Property(const char* name) {
    using S = detail::Signature<decltype(set)>;
    Member& member = Property<get>(name);
    member.function = reinterpret_cast<Member::AnyFunction>(&S::template Invoke<T, set>);
    member.callBy = S::kCall;
    return member;
  }
  template <auto function> Member& Method(const char* name) {
    using S = detail::Signature<decltype(function)>;
    // It stays null for void, which has no value to access.
    const ValueAccess* result = nullptr;
    if constexpr (!std::is_void_v<typename S::Result>)
      result = &detail::kAccess<detail::Stored<typename S::Result>>;
    return list_.AddMethod(name, result, S::kIsStatic,
                           reinterpret_cast<Member::AnyFunction>(&S::template Invoke<T, function>), S::kCall,
                           S::kParameters, S::kCount);
  }
  /// How it is written into texts, unless it has a ToString.
  template <auto toText> void Text() {
    list_.SetText(
        [](const void* x, std::string_view format) { return toText(*static_cast<const T*>(x), format); });
  }
  /// Files write just a P for it, and it becomes and counts as one.
  template <class P> void StandsFor() {
    // Both ways assign, so the target must already be a living object. T has to take a P by
    // assignment; the way back may be an explicit conversion.
    list_.SetPlain({&detail::kAccess<P>,
                    [](void* to, const void* plain) { *static_cast<T*>(to) = *static_cast<const P*>(plain); },
                    [](const void* from, void* plain) {
                      *static_cast<P*>(plain) = static_cast<P>(*static_cast<const T*>(from));
                    }});
  }

 private:
  MemberList& list_;
};

namespace detail {

template <class T> struct MadeFrom {
  static constexpr const void* kTemplate = nullptr;
  static void AddArguments(MemberList&) {}
};
// Only the address counts: std::vector<int> and std::vector<float> share one mark, and `inline`
// makes it the same in every .cpp file.
template <template <class...> class T> inline constexpr char kTemplateMark = 0;
// This matches templates whose parameters are all types. std::array<int, 4> has a number among
// them, and so counts as a class without a template.
template <template <class...> class T, class... A> struct MadeFrom<T<A...>> {
  static constexpr const void* kTemplate = &kTemplateMark<T>;
  static void AddArguments(MemberList& list) { (list.AddArgument(TypeOf<A>()), ...); }
};

template <class T, class B> void AddBase(MemberList& list) {
  Upcast way;
  // C++ forbids a static_cast from a virtual base down to its class, and that tells the two cases
  // apart.
  if constexpr (requires(B * base) { static_cast<T*>(base); }) {
    T* object = SomeAddress<T>();
    // The cast keeps null as null, so the address must be another one: with null, a second base at
    // 8 would also come out with the offset 0.
    way.offset = Distance(static_cast<B*>(object), object);
  } else {  // a virtual base
    // Where a virtual base lies depends on the whole object, so `step` has to look it up in a
    // living one. `kEnd` is static because `way` keeps its address beyond this call.
    static constexpr Upcast kEnd;
    way.step = [](void* object) -> void* { return static_cast<B*>(static_cast<T*>(object)); };
    way.then = &kEnd;
  }
  list.AddBase(TypeOf<B>(), way);
}
template <class T, class... B> void AddBases(MemberList& list, BaseList<B...>) { (AddBase<T, B>(list), ...); }

}  // namespace detail

template <class T> constexpr Type TypeAccess::Make() {
  Type type;
  type.info_ = &typeid(T);
  if constexpr (IsDescribed<T>()) type.describe_ = &Describe<T>;
  if constexpr (std::is_class_v<T>) {
    type.isAbstract_ = std::is_abstract_v<T>;
    type.isObject_ = std::is_base_of_v<Object, T>;
    type.template_ = detail::MadeFrom<T>::kTemplate;
  }
  // The order matters: an abstract class that is not derived from Object still gets that kind, and
  // void must not reach KindOf. An Object without a default constructor gets no `create_`, and an
  // abstract one has none either.
  if constexpr (std::is_base_of_v<Object, T>) {
    type.kind_ = ValueKind::Object;
    if constexpr (std::is_default_constructible_v<T>) {
      type.create_ = []() -> Object* { return NewObject<T>(); };
    }
  } else if constexpr (std::is_abstract_v<T>) {
    type.kind_ = ValueKind::Object;
  } else if constexpr (!std::is_void_v<T>) {
    type.kind_ = detail::KindOf<T>();
    // A struct without a description gets no access; the other kinds do not need one.
    if constexpr (IsDescribed<T>() || detail::KindOf<T>() != ValueKind::Struct)
      type.access_ = &detail::kAccess<T>;
  }
  return type;
}

template <class T> void TypeAccess::Describe(MemberList& list) {
  using D = std::conditional_t<DescribesItself<T>(), T, DescriptionOf<T>>;
  detail::MadeFrom<T>::AddArguments(list);
  detail::AddBases<T>(list, typename D::DescribedBases());
  // A class with virtual functions gets no equality or text from here, even when it has == or
  // ToString.
  if constexpr (!std::is_polymorphic_v<T>) {
    if constexpr (requires(const T& x) { static_cast<bool>(x == x); }) {
      list.SetEqual([](const void* a, const void* b) {
        return static_cast<bool>(*static_cast<const T*>(a) == *static_cast<const T*>(b));
      });
    }
    if constexpr (requires(const T& x) { x.ToString(); }) {
      list.SetText([](const void* x, std::string_view) { return static_cast<const T*>(x)->ToString(); });
    }
    if constexpr (requires(const T& x) { x.ToString(std::string_view()); }) {
      list.SetText([](const void* x, std::string_view f) { return static_cast<const T*>(x)->ToString(f); });
    }
  }
  TypeBuilder<T> builder(list);
  D::DescribeMembers(builder);
}

namespace detail {
template <class T> inline constinit Type typeObject = TypeAccess::Make<T>();
}
template <class T> const Type& UndescribedTypeOf() { return detail::typeObject<T>; }

template <template <class...> class T> bool Type::IsMadeFrom() const {
  return template_ == &detail::kTemplateMark<T>;
}

}  // namespace engine

// constinit completes the Type before static constructors run, so a kRegistration can use it
// whatever the order of the .cpp files. The macro ends with the head of DescribeMembers, and the
// braces written after it become the body.
#define ENGINE_DESCRIBE(Holder, Class)                                          \
  const ::engine::Type& Holder::TypeObject() {                                  \
    static constinit ::engine::Type type = ::engine::TypeAccess::Make<Class>(); \
    return type;                                                                \
  }                                                                             \
  const ::engine::Registration Holder::kRegistration{Holder::TypeObject()};     \
  void Holder::DescribeMembers([[maybe_unused]] ::engine::TypeBuilder<Class>& type)

/// In the .cpp file of a class: `DESCRIBE(Forest) { type.Field<&Forest::capacity>("capacity"); }`
#define DESCRIBE(Class) ENGINE_DESCRIBE(Class, Class)
/// The same for a class that is DESCRIBED_FROM_OUTSIDE, outside every namespace.
#define DESCRIBE_FROM_OUTSIDE(Class) ENGINE_DESCRIBE(engine::DescriptionOf<Class>, Class)
