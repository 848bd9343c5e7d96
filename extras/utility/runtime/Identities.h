#pragma once
#include <functional>
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "engine/reflect/Describe.h"

namespace ElbrinExtra {

/// Reads and writes the text by which records of one type are known, for tools that know no such type.
class IdentityImplementation {
 public:
  virtual ~IdentityImplementation() = default;
  /// None for a record of another type.
  virtual std::optional<std::string> Get(const engine::Object* o) const = 0;
  virtual void Set(engine::Object* o, const std::string& s) const = 0;
  virtual const engine::Type& GetImplementerType() const = 0;
};

/// The unique identity of a record.
class GUIDImplementation : public IdentityImplementation {};
/// The name of a record, by which people find it.
class NameIDImplementation : public IdentityImplementation {};

namespace detail {
template <class Kind, class T> class IdentityOf : public Kind {
 public:
  IdentityOf(std::function<std::string(const T&)> getter, std::function<void(T&, const std::string&)> setter)
      : getter_(std::move(getter)), setter_(std::move(setter)) {}

  std::optional<std::string> Get(const engine::Object* o) const override {
    const T* record = dynamic_cast<const T*>(o);
    return record && getter_ ? std::optional(getter_(*record)) : std::nullopt;
  }
  void Set(engine::Object* o, const std::string& s) const override {
    T* record = dynamic_cast<T*>(o);
    if (record && setter_) setter_(*record, s);
  }
  const engine::Type& GetImplementerType() const override { return engine::TypeOf<T>(); }

 private:
  std::function<std::string(const T&)> getter_;
  std::function<void(T&, const std::string&)> setter_;
};
}  // namespace detail

template <class T> using GUIDImplementationOf = detail::IdentityOf<GUIDImplementation, T>;
template <class T> using NameIDImplementationOf = detail::IdentityOf<NameIDImplementation, T>;

namespace AppConsts {

inline constexpr const char* StartScenePath = "scenes/launcher";
inline constexpr const char* DefaultShader = "Lit";  // of engine::Shading

// Those that tools can use. The game itself has none.
std::vector<std::shared_ptr<GUIDImplementation>>& GUIDImplementations();
std::vector<std::shared_ptr<NameIDImplementation>>& NameIDImplementations();

}  // namespace AppConsts

}  // namespace ElbrinExtra
