#pragma once
#include <string>
#include <utility>
#include <vector>

#include "engine/reflect/Member.h"
#include "utility/runtime/NamedAttribute.h"

namespace Corvane {

/// Marks a property that selectors can choose, by this name or else by its own:
/// `type.Property<&PowerUpManager::VideoGold>("VideoGold").With<PropertyIdentifierAttribute>();`
struct PropertyIdentifierAttribute : NamedAttribute {
  explicit PropertyIdentifierAttribute(std::string name = {}) : NamedAttribute(std::move(name)) {}
};

/// Chooses a property of some container by its name.
class APropertySelector {
  DESCRIBED(APropertySelector)

 public:
  std::string name;

  virtual ~APropertySelector() = default;
  /// Looked up once; an unknown name is logged each time, and gives an empty one.
  const engine::Accessor& Property() const;

 protected:
  using Pair = std::pair<engine::Accessor, const PropertyIdentifierAttribute*>;
  virtual const engine::Type& ContainerType() const = 0;
  static std::vector<Pair> PairsOf(const engine::Type& container);
  static std::vector<std::string> IdentifiersOf(const engine::Type& container);

 private:
  mutable engine::Accessor property_;
};

/// Derive from it, and say where the container is.
template <class TContainer, class TProperty> class PropertySelector : public APropertySelector {
 public:
  static std::vector<Pair> Pairs() { return PairsOf(engine::TypeOf<TContainer>()); }
  static std::vector<std::string> Identifiers() { return IdentifiersOf(engine::TypeOf<TContainer>()); }

  /// What the chosen property holds; null without a container, and for anything that is no TProperty.
  virtual TProperty* Value() const = 0;

 protected:
  const engine::Type& ContainerType() const override { return engine::TypeOf<TContainer>(); }
  TProperty* ValueIn(TContainer* container) const {
    const engine::Accessor& property = Property();
    return container && property ? property.Get(container).template To<TProperty>() : nullptr;
  }
};

}  // namespace Corvane
