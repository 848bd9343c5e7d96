#pragma once
#include <string>
#include <vector>

#include "engine/reflect/Type.h"
#include "engine/scene/Component.h"

namespace ElbrinExtra {

/// Lists the components of some types on its object and below it.
class ComponentHelper : public engine::Component {
  DESCRIBED(ComponentHelper, engine::Component)
 public:
  struct Sub {
    DESCRIBED(Sub)
    bool includeInactive = false;
    std::string typeName;
    std::vector<engine::Ref<engine::Component>> children;
  };
  std::vector<Sub> subs;

  /// Throws at the first name that is no type; the lists before it are new then.
  void Find();
  void Find(Sub& sub);
};

}  // namespace ElbrinExtra
