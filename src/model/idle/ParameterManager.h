#pragma once
#include "model/idle/Parameters.h"

namespace Corvane::Idle {

/// The sets of a world that belong to no object of their own.
class ParameterManager : public engine::Asset {
  DESCRIBED(ParameterManager, engine::Asset)

 public:
  std::vector<engine::Ref<Parameters>> parameters;

  void Setup();
  void Begin();
  void TearDown();
  /// The first set of that class, or null.
  template <class T> T* Find() const {
    for (const auto& set : parameters) {
      if (auto* found = dynamic_cast<T*>(set.Get())) return found;
    }
    return nullptr;
  }
  /// The same. Throws when there is none.
  template <class T> T& First() const {
    if (T* found = Find<T>()) return *found;
    engine::detail::ThrowNull(typeid(T));
  }
};

}  // namespace Corvane::Idle
