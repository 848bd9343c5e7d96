#pragma once
#include <optional>
#include <string>
#include <utility>
#include <vector>

#include "engine/reflect/Describe.h"

/// Offers a field to FieldSelectors, by a name of its own or by that of the field.
struct FieldIdentifierAttribute : engine::Attribute {
  FieldIdentifierAttribute() = default;
  explicit FieldIdentifierAttribute(std::string name) : name(std::move(name)) {}
  std::optional<std::string> name;
};

/// What all FieldSelectors share.
class AnyFieldSelector {
  DESCRIBED(AnyFieldSelector)

 public:
  std::string name;

 protected:
  using Pair = std::pair<engine::Accessor, const FieldIdentifierAttribute*>;
  static std::vector<Pair> PairsOf(const engine::Type& container);
  static std::vector<std::string> IdentifiersOf(const engine::Type& container);
  engine::Accessor FieldOf(const engine::Type& container) const;

 private:
  mutable engine::Accessor field_;
};

/// One of the fields that a Container offers, chosen in authored data. Who derives from it knows the object,
/// and gives the value.
template <class Container, class Property> class FieldSelector : public AnyFieldSelector {
  DESCRIBED_TEMPLATE(FieldSelector, AnyFieldSelector) {}

 public:
  static std::vector<Pair> Pairs() { return PairsOf(engine::TypeOf<Container>()); }
  static std::vector<std::string> Identifiers() { return IdentifiersOf(engine::TypeOf<Container>()); }
  /// Empty, with a line in the log, when the name is unknown.
  engine::Accessor Field() const { return FieldOf(engine::TypeOf<Container>()); }
  virtual Property Value() const = 0;

 protected:
  ~FieldSelector() = default;
};
